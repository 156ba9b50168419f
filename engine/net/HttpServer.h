#pragma once
#include <functional>
#include <map>
#include <string>
#include <thread>

// A small web server on this machine, for the game's own tools and tests. It has a thread of its own, on
// which it calls the handler for one request after the other; slow clients hold up nobody.
class HttpServer
{
public:
    struct Request {
        std::string method, path;                                // the path is decoded and without its query
        std::map<std::string, std::string> query, form, headers; // header names in lower case
        std::string body;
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

    // Port 0 takes any free one. Throws when the port is taken.
    explicit HttpServer(Handler, int port = 0);
    ~HttpServer();

    int port() const { return number; }
    // "http://127.0.0.1:8080"
    std::string address() const;

private:
    void run();

    Handler handler;
    int listener = -1, number = 0;
    int wake[2] = {-1, -1};
    std::thread thread;
};
