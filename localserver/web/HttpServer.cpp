#include "localserver/web/HttpServer.h"
#include "engine/base/Log.h"
#include "engine/net/Url.h"
#include <chrono>
#include <future>
#include <httplib.h>
#include <mutex>
#include <stdexcept>
#include <vector>

namespace
{
constexpr const char *Here = "127.0.0.1";
constexpr std::size_t LongestBody = 64 << 20;

// Each line has a thread for as long as it lasts: however many send their request letter by letter, nobody
// waits for them. Where many do, the next ones have to be quick, so that there is always room for another.
class LineThreads : public httplib::TaskQueue
{
public:
    explicit LineThreads(httplib::Server &server) : server(server) {}

    // Later versions of the library want to know whether the line was taken.
    using Taken = decltype(std::declval<httplib::TaskQueue &>().enqueue(nullptr));
    Taken enqueue(std::function<void()> work) override
    {
        std::erase_if(lines, [](const std::future<void> &line) {
            return line.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
        });
        constexpr std::size_t Many = 200;
        server.set_read_timeout(std::chrono::milliseconds(lines.size() < Many ? 5000 : 300)); // for a letter
        lines.push_back(std::async(std::move(work)));
        return Taken(true);
    }
    void shutdown() override { lines.clear(); } // once they are over

private:
    httplib::Server &server;
    std::vector<std::future<void>> lines;
};

// False when it breaks off or is too long; the library has set the status then.
bool readBody(const httplib::Request &from, const httplib::ContentReader &read, HttpServer::Request &request)
{
    std::string body, *part = &body;
    const auto append = [&part](const char *bytes, std::size_t count) {
        part->append(bytes, count);
        return true;
    };
    if (!from.is_multipart_form_data()) {
        const bool isWhole = read(append);
        request.form = parseUrlQuery(body);
        return isWhole;
    }
    const auto begin = [&](const auto &next) { // the library has renamed its type
        if (next.filename.empty()) {
            part = &request.form[next.name];
        } else {
            HttpServer::Upload &upload = request.uploads[next.name];
            upload.fileName = next.filename;
            part = &upload.bytes;
        }
        return true;
    };
    return read(begin, append);
}

// Any page that is open in a browser here can make it ask this server. The browser says so; and who has given
// this machine a name of his own, so that his page counts as the server's, is known by that name.
bool isAskedByAnotherSite(const httplib::Request &request)
{
    const std::string site = request.get_header_value("Sec-Fetch-Site");
    const std::string host = urlHost("http://" + request.get_header_value("Host"));
    return (!site.empty() && site != "none" && site != "same-origin") ||
           (host != "localhost" && host.find_first_not_of("0123456789.") != host.npos);
}

void send(HttpServer::Response response, const std::atomic<bool> &ending, httplib::Response &to)
{
    to.status = response.status;
    if (response.stopAfter >= response.body.size())
        return to.set_content(std::move(response.body), response.type);
    const std::size_t promised = response.body.size();
    to.set_content_provider(
        promised, response.type,
        [&ending, response = std::move(response)](std::size_t sent, std::size_t, httplib::DataSink &sink) {
            if (sent < response.stopAfter)
                return sink.write(response.body.data() + sent, response.stopAfter - sent);
            while (response.stall && !ending)
                std::this_thread::sleep_for(std::chrono::milliseconds(10));
            return false; // hangs up
        });
}
}

HttpServer::HttpServer(Handler handler, int port) : server(std::make_unique<httplib::Server>())
{
    const auto answer = [this, handler = std::move(handler), turn = std::make_shared<std::mutex>()](
                            const httplib::Request &from, httplib::Response &to,
                            const httplib::ContentReader *read) {
        if (isAskedByAnotherSite(from)) {
            to.status = 403;
            return;
        }
        Request request{from.method, from.get_header_value("Host"), from.path, {}, {}, {}};
        request.query.insert(from.params.begin(), from.params.end());
        if (read && !readBody(from, *read, request))
            return;
        Response response{500, "", "text/plain"};
        {
            const std::lock_guard lock(*turn);
            guarded([&] { response = handler(request); });
        }
        send(std::move(response), ending, to);
    };
    server->Get(".*", [answer](const auto &from, auto &to) { answer(from, to, nullptr); });
    server->Post(".*", [answer](const auto &from, auto &to, const auto &read) { answer(from, to, &read); });
    server->set_payload_max_length(LongestBody);
    server->set_keep_alive_max_count(1); // an idle client would keep a thread
    server->new_task_queue = [this] { return new LineThreads(*server); };
    server->set_socket_options([](int socket) { // its own would share the port with another server
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });

    number = port;
    if (port == 0 || !server->bind_to_port(Here, port)) {
        server->stop(); // one that found its port taken binds again only after that
        number = server->bind_to_any_port(Here);
    }
    if (number < 0)
        throw std::runtime_error("no web server: no port is free");
    thread = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running())
        std::this_thread::yield(); // it can't be stopped before
}

HttpServer::~HttpServer()
{
    ending = true;
    server->stop();
    thread.join();
}

std::string HttpServer::address() const
{
    return "http://127.0.0.1:" + std::to_string(number);
}
