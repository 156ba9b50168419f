#pragma once
#include "game/core/FileList.h"
#include "localserver/web/HttpServer.h"
#include <mutex>
#include <optional>
#include <string>

// The update server on this machine: it gives launchers the state by which its game server plays, out of a
// Publisher's folder. Tests tell it to misbehave.
class UpdateServer
{
public:
    enum class Fault { None, Fail, Stall, Truncate, Swap, Damage };

    UpdateServer(std::string folder, FileList played);

    // Nothing when the request is not for the update server.
    std::optional<HttpServer::Response> answer(const HttpServer::Request &);

    // The next answers that bring data go wrong.
    void misbehave(Fault, int answers);

private:
    std::string changedFiles(const std::string &names, bool swapped) const;
    std::optional<std::string> oldPackageAs(int number) const;
    static HttpServer::Response spoil(HttpServer::Response, Fault);
    Fault nextFault();

    const std::string folder;
    const FileList played;
    std::mutex mutex;
    Fault fault = Fault::None;
    int faultyAnswers = 0;
};
