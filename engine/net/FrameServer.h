#pragma once
#include "engine/net/FrameStream.h"
#include <functional>
#include <map>
#include <string_view>

// The other side of Socket: listens on this machine and speaks with everybody who connects.
class FrameServer
{
public:
    using Client = int; // a number for each connection, never used twice

    // Takes any free port in place of 0, or of one that is taken.
    explicit FrameServer(int port = 0, std::size_t longestFrame = 64 << 10);
    ~FrameServer();

    std::function<void(Client)> onConnected = [](Client) {};
    std::function<void(Client, std::string_view frame)> onFrame = [](Client, std::string_view) {};
    std::function<void(Client)> onGone = [](Client) {};

    // Hears a few frames of each line: nobody waits until others have said all that they have to say.
    void poll();
    // Waits until there is something to do, at most so many milliseconds.
    void wait(int milliseconds);
    // Ends a wait(), from any thread.
    void wake();

    void send(Client, std::string_view frame);
    // Bytes as they are, for tests of what a client bears.
    void sendBytes(Client, std::string_view bytes);
    // Hangs up, after what was sent has gone out.
    void drop(Client);

    int port() const { return number; }

private:
    void accept();
    void serve(Client, int behind);

    struct Line {
        Line(int socket, std::size_t longestFrame) : stream(socket, longestFrame) {}
        FrameStream stream;
        bool ending = false;
    };

    std::size_t longestFrame;
    int listener = -1, number = 0;
    bool isFull = false; // it has no room for another line
    int wakeUp[2] = {-1, -1};
    Client latest = 0;
    std::map<Client, Line> lines;
};
