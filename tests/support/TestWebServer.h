#pragma once
#include "localserver/web/HttpServer.h"
#include <map>
#include <mutex>
#include <string>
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
