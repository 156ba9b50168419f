#pragma once
#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>

namespace httplib
{
class Server;
}

// A web server on this machine. It calls the handler for one request after the other, on threads of its own;
// slow clients hold up nobody. What the page of another site asks for in a browser is refused.
class HttpServer
{
public:
    struct Upload {
        std::string fileName, bytes;
    };
    struct Request {
        std::string method, host, path; // the path is decoded and without its query
        std::map<std::string, std::string> query, form;
        std::map<std::string, Upload> uploads;
    };
    struct Response {
        int status = 200;
        std::string body;
        std::string type = "application/octet-stream";

        // For servers that misbehave: send this much of the body, then hang up or say nothing more.
        std::size_t stopAfter = std::string::npos;
        bool stall = false;
    };
    using Handler = std::function<Response(const Request &)>;

    // Port 0, or one that is taken, becomes a free one.
    explicit HttpServer(Handler, int port = 0);
    ~HttpServer();

    int port() const { return number; }
    // "http://127.0.0.1:8080"
    std::string address() const;

private:
    std::unique_ptr<httplib::Server> server;
    int number = 0;
    std::atomic<bool> ending = false;
    std::thread thread;
};
