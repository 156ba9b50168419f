#pragma once
#include "engine/base/Subscription.h"
#include "engine/net/FrameServer.h"
#include "proto/CommandMessage.h"
#include <optional>
#include <string>
#include <vector>

// A game server that a test plays: it sees what the client sends and answers as it likes.
class LineServer
{
public:
    LineServer();

    int port() const { return server->port(); }
    bool connected() const { return client != 0; }
    std::vector<CommandMessage> received;

    // To the client that connected last.
    void send(const CommandMessage &message) { server->send(client, message.encode()); }
    void sendBytes(std::string_view bytes) { server->sendBytes(client, bytes); }
    void hangUp() { server->drop(client); }
    // Nobody listens any more.
    void stop() { server.reset(); }
    void start(int port = 0);

private:
    std::optional<FrameServer> server;
    FrameServer::Client client = 0;
    Subscription everyFrame;
};
