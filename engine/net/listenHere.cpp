/*
 * Opens a non-blocking TCP listener on the loopback address; if that fails for the wanted port, it
 * tries once more with port 0, where the system picks one, and only then throws.
 */
#include "engine/net/listenHere.h"
#include <arpa/inet.h>
#include <cerrno>
#include <cstdint>
#include <cstring>
#include <netinet/in.h>
#include <stdexcept>
#include <string>
#include <sys/socket.h>
#include <unistd.h>
#include <utility>

int listenHere(int &port)
{
    const int listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int yes = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    place.sin_port = htons(static_cast<std::uint16_t>(port));
    socklen_t size = sizeof place;
    auto *address = reinterpret_cast<sockaddr *>(&place);
    // getsockname() overwrites place with the port really bound, which is how the number chosen
    // for port 0 gets back to the caller.
    if (bind(listener, address, size) != 0 || listen(listener, 64) != 0 ||
        getsockname(listener, address, &size) != 0) {
        // Read before close(), which may change errno.
        const std::string reason = std::strerror(errno);
        close(listener);
        // port is 0 from here on, so a second failure goes on to the throw.
        if (std::exchange(port, 0) != 0)
            return listenHere(port);
        throw std::runtime_error("no server: " + reason);
    }
    port = ntohs(place.sin_port);
    return listener;
}
