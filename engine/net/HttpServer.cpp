/*
 * Answers HTTP requests on a thread of its own that polls all sockets together. For each client,
 * receive() adds to `in`, answer() cuts whole requests off it, calls the handler and puts the
 * answers into `out`, and send() passes these on. The clients belong to run() alone and need no
 * lock; the handler runs on the same thread, so a slow one delays everybody. The destructor closes
 * the pipe's writing end to stop the loop and joins the thread before it closes what the loop
 * polls.
 */
#include "engine/net/HttpServer.h"
#include "engine/base/Log.h"
#include "engine/net/Url.h"
#include "engine/net/listenHere.h"
#include <cerrno>
#include <charconv>
#include <fcntl.h>
#include <poll.h>
#include <stdexcept>
#include <sys/socket.h>
#include <unistd.h>

namespace
{
constexpr std::size_t longestHead = 64 << 10, longestBody = 64 << 20, mostClients = 200;

struct Client {
    int socket = -1;
    std::string in, out;
    bool told = false;                  // "go on" was said to a client that asks before it sends its body
    bool last = false, stalled = false; // hang up, or fall silent, when all of `out` is sent

    bool receive();
    bool send();
};

// False when the connection is over.
bool Client::receive()
{
    char bytes[16384];
    while (true) {
        // The socket doesn't block, so this reads until nothing is left. A count of 0 means that
        // the other end has finished.
        const ssize_t count = recv(socket, bytes, sizeof bytes, 0);
        if (count > 0) {
            in.append(bytes, std::size_t(count));
            if (in.size() > longestHead + longestBody)
                return false;
        } else
            return count < 0 && (errno == EAGAIN || errno == EINTR);
    }
}

bool Client::send()
{
    while (!out.empty()) {
        const ssize_t count = ::send(socket, out.data(), out.size(), MSG_NOSIGNAL);
        // EAGAIN keeps the client and the rest of `out`; run() then also waits for room to write.
        if (count < 0)
            return errno == EAGAIN || errno == EINTR;
        out.erase(0, std::size_t(count));
    }
    return !last;
}

std::string lower(std::string text)
{
    // By way of unsigned char, since std::tolower is undefined for negative values.
    std::transform(text.begin(), text.end(), text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

// Only Whole removes anything from the text. After Partly the same request is parsed from its
// start again when more has come.
enum class Parsed { Whole, Partly, Wrong };

// Takes the first request off the text once it is there whole.
Parsed takeRequest(std::string &in, HttpServer::Request &request)
{
    const std::size_t headEnd = in.find("\r\n\r\n");
    if (headEnd == std::string::npos)
        return in.size() > longestHead ? Parsed::Wrong : Parsed::Partly;

    const std::size_t lineEnd = in.find("\r\n");
    const std::string line = in.substr(0, lineEnd);
    // In "GET /a?b=1 HTTP/1.1" the spaces are at 3 and 10, which makes the address "/a?b=1", the
    // path "/a" and the query "b=1".
    const std::size_t method = line.find(' '), target = line.find(' ', method + 1);
    if (method == std::string::npos || target == std::string::npos)
        return Parsed::Wrong;
    request.method = line.substr(0, method);
    const std::string address = line.substr(method + 1, target - method - 1);
    // Without a question mark this is the address's length, and the query below starts at the end
    // and is empty. The path is decoded after the split, so an encoded question mark stays part of
    // it.
    const std::size_t question = std::min(address.find('?'), address.size());
    request.path = urlDecode(address.substr(0, question));
    request.query = parseUrlQuery(std::string_view(address).substr(std::min(question + 1, address.size())));

    for (std::size_t from = lineEnd + 2; from < headEnd;) {
        const std::size_t end = std::min(in.find("\r\n", from), headEnd), colon = in.find(':', from);
        // A colon beyond `end` belongs to a later line, so a line without one is skipped. If a
        // name comes twice, the later value stays.
        if (colon < end) {
            const std::size_t value = in.find_first_not_of(' ', colon + 1);
            request.headers[lower(in.substr(from, colon - from))] =
                value < end ? in.substr(value, end - value) : "";
        }
        from = end + 2;
    }

    std::size_t length = 0;
    // The length must be a number of at most longestBody. A body announced by transfer-encoding
    // alone is refused; with neither header the length is 0.
    if (const auto given = request.headers.find("content-length"); given != request.headers.end()) {
        const std::string &text = given->second;
        const auto read = std::from_chars(text.data(), text.data() + text.size(), length);
        if (read.ec != std::errc() || length > longestBody)
            return Parsed::Wrong;
    } else if (request.headers.contains("transfer-encoding"))
        return Parsed::Wrong;
    // The 4 are the line breaks that end the head.
    if (in.size() - headEnd - 4 < length)
        return Parsed::Partly;
    request.body = in.substr(headEnd + 4, length);
    // What follows stays in `in`: a client may send its next request before it has the answer.
    in.erase(0, headEnd + 4 + length);
    if (request.headers["content-type"].starts_with("application/x-www-form-urlencoded"))
        request.form = parseUrlQuery(request.body);
    return Parsed::Whole;
}

void answer(Client &client, const HttpServer::Handler &handler)
{
    while (!client.last && !client.stalled) {
        HttpServer::Request request;
        const Parsed parsed = takeRequest(client.in, request);
        if (parsed == Parsed::Partly) {
            // The head has been read by now, though the body is missing. As this is reached again
            // with each piece of the body, `told` limits the reply to one for each request.
            if (request.headers.contains("expect") && !std::exchange(client.told, true))
                client.out += "HTTP/1.1 100 Continue\r\n\r\n";
            return;
        }
        // The 500 stands unless the handler's result replaces it.
        HttpServer::Response response{500, "", "text/plain"};
        if (parsed == Parsed::Wrong)
            response.status = 400;
        else
            guarded([&] { response = handler(request); });

        client.told = false;
        // The length is that of the full body even if less is sent: with a stopAfter of 10 and a
        // body of 100 bytes, the client is promised 100 and gets 10. HEAD gets the length and no
        // body.
        client.out += "HTTP/1.1 " + std::to_string(response.status) + " -\r\nContent-Type: " + response.type +
                      "\r\nContent-Length: " + std::to_string(response.body.size()) + "\r\n\r\n";
        if (request.method != "HEAD")
            client.out += response.body.substr(0, response.stopAfter);
        const bool cut = response.stopAfter < response.body.size();
        client.stalled = response.stall;
        // A wrong request stays in `in` and would be parsed again without end, so the client is
        // hung up on. Stalling comes before all other reasons and keeps the line open.
        client.last =
            !client.stalled && (cut || parsed == Parsed::Wrong || request.headers["connection"] == "close");
    }
}
}

HttpServer::HttpServer(Handler handler, int port)
    : handler(std::move(handler)), listener(listenHere(port)), number(port)
{
    if (pipe2(wake, O_CLOEXEC | O_NONBLOCK) != 0)
        throw std::runtime_error("no web server: too many open files");
    // Last, because run() uses the pipe at once.
    thread = std::thread([this] { run(); });
}

HttpServer::~HttpServer()
{
    close(wake[1]);
    thread.join();
    close(wake[0]);
    close(listener);
}

std::string HttpServer::address() const
{
    return "http://127.0.0.1:" + std::to_string(number);
}

void HttpServer::run()
{
    std::vector<Client> clients;
    while (true) {
        std::vector<pollfd> waits{{wake[0], POLLIN, 0}, {listener, POLLIN, 0}};
        for (const Client &client : clients)
            waits.push_back({client.socket, short(client.out.empty() ? POLLIN : POLLIN | POLLOUT), 0});
        // After an interruption all revents are still 0, so the round passes without effect.
        if (poll(waits.data(), waits.size(), -1) < 0 && errno != EINTR)
            break;
        if (waits[0].revents)
            break;

        // Backwards, so that erasing a client leaves the others matched with their entry at i + 2.
        // New clients are added after this loop for the same reason.
        for (std::size_t i = clients.size(); i-- > 0;) {
            Client &client = clients[i];
            const short events = waits[i + 2].revents;
            bool open = true;
            if (events & (POLLIN | POLLHUP | POLLERR)) {
                open = client.receive();
                // Also when receive() found the end: requests that came before it are answered,
                // and send() gets one try before the close.
                answer(client, handler);
            }
            if (events)
                open = client.send() && open;
            if (!open) {
                close(client.socket);
                clients.erase(clients.begin() + std::ptrdiff_t(i));
            }
        }

        if (waits[1].revents) {
            // One newcomer a round; further ones keep the listener readable. Above the limit they
            // are accepted and closed, or they would wake the loop again and again.
            const int socket = accept4(listener, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
            if (socket >= 0 && clients.size() < mostClients)
                clients.push_back({socket, {}, {}});
            else if (socket >= 0)
                close(socket);
        }
    }
    for (const Client &client : clients)
        close(client.socket);
}
