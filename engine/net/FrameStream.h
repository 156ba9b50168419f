#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// One end of an open connection that carries whole frames: each a length of 4 bytes, the lowest first, then
// that many bytes. Nothing here waits.
class FrameStream
{
public:
    // Takes over an open socket. A longer frame from the other end closes the connection.
    FrameStream(int socket, std::size_t longestFrame);
    ~FrameStream();
    FrameStream(const FrameStream &) = delete;
    FrameStream &operator=(const FrameStream &) = delete;

    void send(std::string_view frame);
    // Bytes as they are, without a length before them.
    void sendBytes(std::string_view);
    // Moves what the line takes and gives right now; flush() only what it takes.
    void pump();
    void flush();
    // The next frame that arrived; it stays valid until pump(). What arrived before the line broke is still
    // given out.
    std::optional<std::string_view> next();

    // Whether a whole frame waits to be taken.
    bool waiting() const { return incoming.size() - taken >= LengthSize + lengthOfNext(); }

    bool open() const { return socket >= 0; }
    void close();
    void abandon(); // with what hasn't left yet
    int descriptor() const { return socket; }
    bool sending() const { return !outgoing.empty(); }

private:
    static constexpr std::size_t LengthSize = 4;

    std::size_t lengthOfNext() const;
    void receive();

    int socket;
    std::size_t longestFrame;
    std::string incoming, outgoing;
    std::size_t taken = 0; // how much of `incoming` was given out
};
