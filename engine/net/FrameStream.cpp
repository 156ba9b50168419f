/*
 * Turns a byte stream into frames by means of two buffers. What is sent goes into `outgoing`, from
 * which flush() passes on as much as the kernel takes; pump() also fills `incoming`, from which
 * next() cuts frames and moves `taken` past them. Any failure ends in close(), so callers learn of
 * it from open() and not from a return value.
 */
#include "engine/net/FrameStream.h"
#include "engine/base/Log.h"
#include <array>
#include <cerrno>
#include <cstdint>
#include <fcntl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{
constexpr std::size_t MostPerPump = 4 << 20;  // the other end can't hold up a frame of the game
constexpr std::size_t MostWaiting = 16 << 20; // nor fill the memory by not reading
}

FrameStream::FrameStream(int socket, std::size_t longestFrame) : socket(socket), longestFrame(longestFrame)
{
    fcntl(socket, F_SETFL, fcntl(socket, F_GETFL) | O_NONBLOCK);
    // Small words leave at once. Routers forget a line that is quiet for long, and tell neither end; one that
    // takes no words for so long is gone, too.
    const auto set = [socket](int level, int option, int value) {
        setsockopt(socket, level, option, &value, sizeof value);
    };
    set(IPPROTO_TCP, TCP_NODELAY, 1);
    set(SOL_SOCKET, SO_KEEPALIVE, 1);
    set(IPPROTO_TCP, TCP_KEEPIDLE, 60); // seconds
    set(IPPROTO_TCP, TCP_KEEPINTVL, 5);
    set(IPPROTO_TCP, TCP_KEEPCNT, 3);
    set(IPPROTO_TCP, TCP_USER_TIMEOUT, 75'000); // milliseconds
}

FrameStream::~FrameStream()
{
    close();
}

void FrameStream::close()
{
    if (socket >= 0)
        ::close(socket);
    // With -1 a second close() does nothing, so the destructor can't close a descriptor that has
    // since been given to something else.
    socket = -1;
}

void FrameStream::abandon()
{
    // Lingering for 0 seconds makes the close throw away unsent bytes and reset the connection.
    const linger none{.l_onoff = 1, .l_linger = 0};
    setsockopt(socket, SOL_SOCKET, SO_LINGER, &none, sizeof none);
    close();
}

void FrameStream::send(std::string_view frame)
{
    std::array<char, LengthSize> length;
    // A frame of 300 bytes gets the length bytes 44, 1, 0, 0, since 300 = 44 + 1 * 256.
    for (std::size_t i = 0; i < LengthSize; ++i)
        length[i] = static_cast<char>(frame.size() >> (8 * i));
    outgoing.append(length.data(), length.size());
    sendBytes(frame);
}

void FrameStream::sendBytes(std::string_view bytes)
{
    outgoing.append(bytes);
    flush();
    // Measured after flush(), so what the kernel has taken doesn't count.
    if (outgoing.size() <= MostWaiting)
        return;
    logError("the other end of a connection doesn't read: closed");
    close();
}

void FrameStream::pump()
{
    // Given frames are removed here and not in next(), whose views point into this buffer.
    incoming.erase(0, taken);
    taken = 0;
    flush();
    receive();
}

void FrameStream::flush()
{
    std::size_t sent = 0;
    while (open() && sent < outgoing.size()) {
        const ssize_t bytes =
            ::send(socket, outgoing.data() + sent, outgoing.size() - sent, MSG_NOSIGNAL | MSG_DONTWAIT);
        if (bytes > 0)
            sent += std::size_t(bytes);
        else if (errno == EAGAIN || errno == EWOULDBLOCK)
            break;
        else if (errno != EINTR)
            close();
    }
    // Nothing can leave a closed line. Unless emptied, sending() would stay true and FrameServer
    // would never finish a dropped client.
    if (!open())
        sent = outgoing.size();
    outgoing.erase(0, sent);
}

void FrameStream::receive()
{
    std::array<char, 1 << 16> buffer;
    // The limit is looked at between reads, so one pump may pass it by less than a buffer; the
    // rest stays in the kernel.
    for (std::size_t total = 0; open() && total < MostPerPump;) {
        const ssize_t bytes = recv(socket, buffer.data(), buffer.size(), MSG_DONTWAIT);
        if (bytes > 0) {
            incoming.append(buffer.data(), std::size_t(bytes));
            total += std::size_t(bytes);
        } else if (bytes < 0 && (errno == EAGAIN || errno == EWOULDBLOCK))
            return;
        else if (bytes == 0 || errno != EINTR)
            close();
    }
}

std::size_t FrameStream::lengthOfNext() const
{
    std::size_t length = 0;
    // The cast keeps a byte above 127 from being widened as a negative number. Bytes that haven't
    // arrived count as 0, so a partial length is never more than the full one and next() can
    // refuse early.
    for (std::size_t i = 0; i < LengthSize && taken + i < incoming.size(); ++i)
        length |= std::size_t(std::uint8_t(incoming[taken + i])) << (8 * i);
    return length;
}

std::optional<std::string_view> FrameStream::next()
{
    const std::size_t length = lengthOfNext();
    // Comes before waiting(), or the stream would go on collecting a frame that it will refuse.
    // Clearing `incoming` also makes waiting() false.
    if (length > longestFrame) {
        logError("a frame of " + std::to_string(length) + " bytes is refused, the connection closed");
        incoming.clear();
        taken = 0;
        close();
        return std::nullopt;
    }
    if (!waiting())
        return std::nullopt;
    const std::size_t begin = taken + LengthSize;
    taken = begin + length;
    return std::string_view(incoming).substr(begin, length);
}
