/*
 * Passes frames between phones that connect to a local port and a server on this machine, with a
 * connection of its own to the server for each phone. On each frame of the scheduler, dig() lets
 * new phones in, drops abandoned lines, carries what has come and drops closed lines. While isDark
 * is set none of this happens, and what was sent waits in the sockets.
 */
#include "phone/Tunnel.h"
#include "engine/net/listenHere.h"
#include "engine/time/Scheduler.h"
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{
constexpr std::size_t LongestFrame = 8 << 20;

int dial(int port)
{
    const int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in here{.sin_family = AF_INET, .sin_port = htons(std::uint16_t(port)), .sin_addr = {}};
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    connect(socket, reinterpret_cast<const sockaddr *>(&here), sizeof here);
    return socket;
}
}

Tunnel::Line::Line(int phone, int server) : phone(phone, LongestFrame), server(server, LongestFrame) {}

// number is declared before entrance, so its 0 is set before listenHere() gets it and can't
// overwrite the port later.
Tunnel::Tunnel(int serverPort) : serverPort(serverPort), entrance(listenHere(number))
{
    everyFrame = scheduler().everyFrame([this](double) {
        if (!isDark)
            dig();
    });
}

Tunnel::~Tunnel()
{
    ::close(entrance);
}

void Tunnel::dig()
{
    // Ends when accept4 fails because nobody else waits, for which the entrance must not block.
    for (int phone; (phone = accept4(entrance, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;)
        lines.emplace_back(phone, dial(serverPort));
    // Before anything is carried, so that the server no longer gets what an abandoned phone had
    // sent.
    lines.remove_if([](const Line &line) { return wasAbandoned(line.phone); });
    for (Line &line : lines)
        carry(line);
    lines.remove_if([](const Line &line) { return !line.phone.open() || !line.server.open(); });
}

// What still lay at its end is gone then, too.
bool Tunnel::wasAbandoned(const FrameStream &end)
{
    int error = 0;
    socklen_t size = sizeof error;
    // Reading SO_ERROR also clears it: a second question would find nothing, so the line has to go
    // on the first.
    getsockopt(end.descriptor(), SOL_SOCKET, SO_ERROR, &error, &size);
    return error != 0;
}

void Tunnel::carry(Line &line) const
{
    line.phone.pump();
    while (const auto frame = line.phone.next())
        line.server.send(*frame);
    // The server's frames aren't even read then; they wait at its end until the flag is cleared.
    if (keepsAnswers)
        return;
    line.server.pump();
    while (const auto frame = line.server.next())
        line.phone.send(*frame);
}
