#pragma once
#include "engine/net/FrameStream.h"
#include <memory>
#include <optional>
#include <string>

enum SocketState {
    SOCKETUNDEFINED, // nothing tried yet, or a try that has no outcome so far
    SOCKETCONNECTED,
    SOCKETDISCONNECTED,
    SOCKETWILLDISCONNECT, // the other end hung up, but frames from it still wait
};

// The game's own line to a server: it connects without waiting and moves frames whenever poll() is called.
class Socket
{
public:
    Socket();
    ~Socket();

    // Drops the line that there is and starts a new one; getState() tells how it went.
    void connectHost(std::string host, int port);
    void close();
    // Closes it so that what the other end hasn't heard yet stays unsaid.
    void abandon();

    void poll();
    SocketState getState() const;

    // A frame that is sent while there is no line is lost.
    void send(std::string_view frame);
    std::optional<std::string_view> next();

private:
    struct Attempt;

    std::unique_ptr<Attempt> attempt;
    std::unique_ptr<FrameStream> stream;
    bool closed = false;
};
