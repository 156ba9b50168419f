/*
 * Plays the server within the test's own frames: each one polls the socket, if the server isn't
 * stopped, and frames that can be decoded are collected in received.
 */
#include "support/LineServer.h"
#include "engine/time/Scheduler.h"

LineServer::LineServer()
{
    start();
    everyFrame = scheduler().everyFrame([this](double) {
        if (server)
            server->poll();
    });
}

void LineServer::start(int port)
{
    // A restart forgets the old client, so connected() is false until one comes anew.
    client = 0;
    server.emplace(port);
    server->onConnected = [this](FrameServer::Client newcomer) { client = newcomer; };
    server->onFrame = [this](FrameServer::Client, std::string_view frame) {
        if (auto message = CommandMessage::decode(frame))
            received.push_back(std::move(*message));
    };
}
