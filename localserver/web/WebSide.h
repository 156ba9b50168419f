#pragma once
#include "localserver/web/HttpServer.h"
#include <map>
#include <mutex>
#include <optional>
#include <string>

class LocalServer;

// What the game asks of the web beside its socket: the list of servers, announcements, switches. It also lets
// a browser make trouble; README.md lists how.
class WebSide
{
public:
    explicit WebSide(LocalServer &);

    // Nothing when the request is for somebody else. Called on the web server's thread.
    std::optional<HttpServer::Response> answer(const HttpServer::Request &);

private:
    HttpServer::Response serverList(const HttpServer::Request &);
    HttpServer::Response trouble(const HttpServer::Request &);
    HttpServer::Response askWorld(const HttpServer::Request &);

    LocalServer &server;
    std::mutex guard;
    std::map<std::string, std::string> lastServer; // by account
    bool maintenance = false;
    std::map<std::string, std::string> switches;
};
