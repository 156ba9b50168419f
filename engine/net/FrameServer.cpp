/*
 * Holds many connections in one thread of calls: wait() sleeps until a socket or the wake-up pipe
 * stirs, then poll() empties the pipe, gives each line a turn in serve() and lets newcomers in.
 * Frames reach the owner through the callbacks, which run inside poll(). send() and drop() may be
 * called from them, as they touch no more than the line's stream and its mark; a line leaves the
 * map in serve() alone.
 */
#include "engine/net/FrameServer.h"
#include "engine/net/listenHere.h"
#include <algorithm>
#include <cerrno>
#include <fcntl.h>
#include <poll.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>
#include <vector>

FrameServer::FrameServer(int port, std::size_t longestFrame)
    : longestFrame(longestFrame), listener(listenHere(port)), number(port)
{
    if (pipe2(wakeUp, O_NONBLOCK | O_CLOEXEC) != 0)
        throw std::runtime_error("no server: too many open files");
}

FrameServer::~FrameServer()
{
    for (int end : {listener, wakeUp[0], wakeUp[1]})
        ::close(end);
}

void FrameServer::wake()
{
    [[maybe_unused]] const auto written = write(wakeUp[1], "", 1); // a full pipe wakes as well
}

void FrameServer::wait(int milliseconds)
{
    // ::poll skips a descriptor of -1. With no descriptors left, a caller that can't be accepted
    // would keep the listener readable and end each wait at once.
    std::vector<pollfd> wanted{{isFull ? -1 : listener, POLLIN, 0}, {wakeUp[0], POLLIN, 0}};
    for (const auto &[client, line] : lines) {
        // Frames already read into memory don't make the socket readable, so ::poll would sleep
        // over them.
        if (line.ending ? !line.stream.sending() : line.stream.waiting())
            return; // it is still to be closed, or heard
        wanted.push_back({line.stream.descriptor(),
                          short((line.ending ? 0 : POLLIN) | (line.stream.sending() ? POLLOUT : 0)), 0});
    }
    ::poll(wanted.data(), wanted.size(), milliseconds);
}

void FrameServer::poll()
{
    char bytes[64];
    while (read(wakeUp[0], bytes, sizeof bytes) > 0) {
    }
    // A copy of the numbers, because serve() erases from `lines`.
    std::vector<Client> clients;
    int behind = 0; // have said more than their last turn was long
    for (const auto &[client, line] : lines) {
        clients.push_back(client);
        behind += line.stream.waiting();
    }
    for (const Client client : clients)
        serve(client, behind);
    accept();
}

void FrameServer::accept()
{
    for (int socket; (socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
        lines.try_emplace(++latest, socket, longestFrame);
        onConnected(latest);
    }
    // errno is from the accept4 that ended the loop, after the last onConnected.
    isFull = errno == EMFILE || errno == ENFILE;
}

// Those that are behind share one turn.
void FrameServer::serve(Client client, int behind)
{
    constexpr int FramesATurn = 64; // all that a phone asks for after its login
    Line &line = lines.at(client);
    // With 10 behind each gets 6 frames, with 100 still 1. A waiting line was counted itself, so
    // `behind` isn't 0 here.
    const int most = line.stream.waiting() ? std::max(1, FramesATurn / behind) : FramesATurn;
    // A line with frames left over isn't read further until they are used up, which keeps its
    // backlog bounded.
    line.stream.waiting() ? line.stream.flush() : line.stream.pump();
    for (int frames = 0; frames < most && !line.ending; ++frames)
        if (const auto frame = line.stream.next())
            onFrame(client, *frame);
        else
            break;
    if (line.ending && !line.stream.sending())
        line.stream.close();
    // A broken line stays until its last whole frame is given out, unless it was dropped. It is
    // erased before onGone, so `line` is dead from here on.
    if (!line.stream.open() && (line.ending || !line.stream.waiting())) {
        lines.erase(client);
        onGone(client);
    }
}

void FrameServer::send(Client client, std::string_view frame)
{
    if (const auto line = lines.find(client); line != lines.end())
        line->second.stream.send(frame);
}

void FrameServer::sendBytes(Client client, std::string_view bytes)
{
    if (const auto line = lines.find(client); line != lines.end())
        line->second.stream.sendBytes(bytes);
}

void FrameServer::drop(Client client)
{
    // Only a mark: onFrame may call this while serve() still holds the line.
    if (const auto line = lines.find(client); line != lines.end())
        line->second.ending = true;
}
