#pragma once
#include "localserver/web/HttpServer.h"
#include <functional>
#include <optional>
#include <set>
#include <string>

class LocalServer;
class World;

// What the game asks of the web beside its socket: the list of servers, announcements, switches. It also lets
// a browser make trouble; README.md lists how.
class WebSide
{
public:
    explicit WebSide(LocalServer &);

    // Nothing when the request is for somebody else. Called on the web server's thread.
    std::optional<HttpServer::Response> answer(const HttpServer::Request &);

private:
    HttpServer::Response serverList(const World &, const HttpServer::Request &);
    HttpServer::Response trouble(const HttpServer::Request &);
    HttpServer::Response askWorld(std::function<HttpServer::Response(World &)>);

    LocalServer &server;
    std::set<std::string> switches; // that are on
};
