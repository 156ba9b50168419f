#include "support/LineServer.h"
#include "engine/time/Scheduler.h"
#include <chrono>
#include <thread>

LineServer::LineServer()
{
    server.emplace();
    server->onConnected = [this](FrameServer::Client newcomer) { client = newcomer; };
    server->onFrame = [this](FrameServer::Client, std::string_view frame) {
        if (auto message = CommandMessage::decode(frame))
            received.push_back(std::move(*message));
    };
    frames = scheduler().everyFrame([this](double) {
        if (server)
            server->poll();
    });
}

bool framesUntil(const std::function<bool()> &isTrue, double seconds)
{
    constexpr double Frame = 1.0 / 60;
    for (double passed = 0; passed < seconds; passed += Frame) {
        if (isTrue())
            return true;
        scheduler().advance(Frame);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return isTrue();
}
