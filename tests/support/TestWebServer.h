#pragma once
#include "localserver/web/HttpServer.h"
#include <mutex>
#include <vector>

// A web server that a test plays: it says what each path answers and sees what was asked.
class TestWebServer
{
public:
    TestWebServer();

    std::string url(const std::string &path) const { return server.address() + path; }
    void answer(const std::string &path, HttpServer::Response);
    std::vector<HttpServer::Request> requests() const;

private:
    mutable std::mutex mutex;
    std::map<std::string, HttpServer::Response> answers;
    std::vector<HttpServer::Request> seen;
    HttpServer server; // last: its thread ends first
};

// Lets frames pass, one each millisecond, until something is so; false when it is not within the seconds.
// Long frames make the game's own waiting short.
bool waitUntil(const std::function<bool()> &condition, double seconds = 10, double frame = 0.001);
