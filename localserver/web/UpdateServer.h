#pragma once
#include "game/core/FileList.h"
#include "localserver/web/HttpServer.h"
#include <mutex>
#include <optional>
#include <string>

// The update server on this machine: it gives launchers what a Publisher has put into its folder. It can be
// told to misbehave, also over the web: "/fault?kind=stall&answers=3".
// It offers nothing newer than the data by which its game server plays, or both would have prices of their
// own.
class UpdateServer
{
public:
    enum class Fault { None, Fail, Stall, Truncate, Swap, Damage };

    explicit UpdateServer(std::string folder, std::optional<FileList> played = {});

    // Nothing when the request is not for the update server.
    std::optional<HttpServer::Response> answer(const HttpServer::Request &);

    // The next answers that bring data go wrong.
    void misbehave(Fault, int answers);

private:
    FileList state() const;
    std::string launcherArchive() const;
    std::string versionFile() const;
    std::string changedFiles(const std::string &names, bool swapped) const;
    std::optional<std::string> oldPackageAs(int number) const;
    static HttpServer::Response spoil(HttpServer::Response, Fault);
    Fault nextFault();

    std::string folder;
    const std::optional<FileList> played;
    std::mutex mutex;
    Fault fault = Fault::None;
    int faultyAnswers = 0;
};
