#include "engine/net/Socket.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include <atomic>
#include <cerrno>
#include <fcntl.h>
#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace
{
constexpr std::size_t LongestFrame = 8 << 20;
// A line that is away for a moment refuses at once, so a try knocks again for a while.
constexpr double LeastSeconds = 2.5, MostSeconds = 10, BetweenKnocks = 0.5;
}

// One try to reach a host: its addresses one after the other, and all of them again, until one answers.
struct Socket::Attempt {
    struct Addresses {
        std::atomic<bool> known = false;
        addrinfo *list = nullptr;

        ~Addresses()
        {
            if (list)
                freeaddrinfo(list);
        }
    };
    const std::string host;
    const int port;
    const double start = scheduler().now();
    double knocked = start;
    std::shared_ptr<Addresses> addresses = lookUp(host, port);
    const addrinfo *next = nullptr;
    bool begun = false, failed = false;
    int socket = -1;

    Attempt(std::string host, int port) : host(std::move(host)), port(port) {}
    ~Attempt()
    {
        if (socket >= 0)
            ::close(socket);
    }

    // A name may take seconds to look up, so that has a thread of its own; a number has its answer at once.
    static std::shared_ptr<Addresses> lookUp(const std::string &host, int port)
    {
        auto addresses = std::make_shared<Addresses>();
        addrinfo hints{};
        hints.ai_socktype = SOCK_STREAM;
        hints.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV;
        const std::string service = std::to_string(port);
        if (getaddrinfo(host.c_str(), service.c_str(), &hints, &addresses->list) == 0) {
            addresses->known = true;
            return addresses;
        }
        addresses->list = nullptr;
        hints.ai_flags = AI_NUMERICSERV;
        std::thread([addresses, host, service, hints] {
            if (getaddrinfo(host.c_str(), service.c_str(), &hints, &addresses->list) != 0)
                addresses->list = nullptr;
            addresses->known = true;
        }).detach();
        return addresses;
    }

    // The open socket, once there is one.
    int proceed()
    {
        const double now = scheduler().now();
        if (now - start > MostSeconds)
            failed = true;
        if (failed || !addresses->known)
            return -1;
        if (!begun) {
            begun = true;
            next = addresses->list;
            dial();
        }
        while (socket >= 0) {
            pollfd ready{socket, POLLOUT, 0};
            if (::poll(&ready, 1, 0) == 0)
                return -1;
            int error = 0;
            socklen_t size = sizeof error;
            getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
            if (error == 0 && !hasHungUp())
                return std::exchange(socket, -1);
            dial();
        }
        if (now - start > LeastSeconds) {
            failed = true;
        } else if (now - knocked > BetweenKnocks) {
            knocked = now;
            addresses = lookUp(host, port);
            begun = false;
        }
        return -1;
    }

    // As a proxy does that takes every line while its server is away: that is no answer, either.
    bool hasHungUp() const
    {
        char byte;
        const ssize_t heard = recv(socket, &byte, 1, MSG_PEEK | MSG_DONTWAIT);
        return heard == 0 || (heard < 0 && errno != EAGAIN);
    }

    void dial()
    {
        while (true) {
            if (socket >= 0)
                ::close(std::exchange(socket, -1));
            if (!next)
                return;
            const addrinfo &address = *std::exchange(next, next->ai_next);
            socket = ::socket(address.ai_family, address.ai_socktype | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
            if (socket >= 0 &&
                (connect(socket, address.ai_addr, address.ai_addrlen) == 0 || errno == EINPROGRESS))
                return;
        }
    }
};

Socket::Socket() = default;
Socket::~Socket() = default;

void Socket::connectHost(std::string host, int port)
{
    close();
    closed = false;
    attempt = std::make_unique<Attempt>(std::move(host), port);
}

void Socket::close()
{
    attempt.reset();
    stream.reset();
    closed = true;
}

void Socket::abandon()
{
    if (stream)
        stream->abandon();
    close();
}

void Socket::poll()
{
    if (attempt) {
        if (const int socket = attempt->proceed(); socket >= 0)
            stream = std::make_unique<FrameStream>(socket, LongestFrame);
        else if (!attempt->failed)
            return;
        closed = attempt->failed;
        attempt.reset();
        return; // so that a line which is taken and closed at once is seen to have stood
    }
    if (stream)
        stream->pump();
}

SocketState Socket::getState() const
{
    if (stream && stream->open())
        return SOCKETCONNECTED;
    if (stream && stream->waiting())
        return SOCKETWILLDISCONNECT;
    return stream || closed ? SOCKETDISCONNECTED : SOCKETUNDEFINED;
}

void Socket::send(std::string_view frame)
{
    if (stream && stream->open())
        stream->send(frame);
    else
        logError("a command was lost: there is no connection");
}

std::optional<std::string_view> Socket::next()
{
    return stream ? stream->next() : std::nullopt;
}
