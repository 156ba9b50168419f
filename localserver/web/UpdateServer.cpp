/*
 * Serves launchers the version numbers and archives of the one state given at construction,
 * whatever version is published later. A request is sorted by the last part of its path; one for
 * data takes the next fault, has its bytes read or zipped from the folder, and passes through
 * spoil. The mutex guards only the fault and its count, since folder and state are const.
 */
#include "localserver/web/UpdateServer.h"
#include "engine/base/find.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/files/Zip.h"
#include "localserver/web/Publisher.h"
#include <algorithm>
#include <nlohmann/json.hpp>
#include <vector>

UpdateServer::UpdateServer(std::string folder, FileList played)
    : folder(std::move(folder)), played(std::move(played))
{
}

void UpdateServer::misbehave(Fault kind, int answers)
{
    std::lock_guard lock(mutex);
    fault = kind;
    faultyAnswers = answers;
}

UpdateServer::Fault UpdateServer::nextFault()
{
    std::lock_guard lock(mutex);
    // The count is tested before it is lowered, so it stops at 0: after misbehave(Fault::Stall, 2)
    // two calls give Stall and the third None.
    return faultyAnswers > 0 && faultyAnswers-- ? fault : Fault::None;
}

std::optional<HttpServer::Response> UpdateServer::answer(const HttpServer::Request &request)
{
    const std::string name = request.path.substr(request.path.rfind('/') + 1);
    if (name.starts_with("checkVersion"))
        return HttpServer::Response{.body = played.summary(), .type = "application/json"};
    if (name == "bgVersion.php")
        return HttpServer::Response{200, std::to_string(played.bgkVersion), "text/plain"};

    const bool package = name.starts_with("BGK_");
    if (!package && name != "CreateZip.php" && name != "launcher_new.zip")
        return std::nullopt;
    // Taken only here, so that version queries and requests for others use up none.
    const Fault fault = nextFault();
    std::optional<std::string> bytes;
    if (name == "CreateZip.php")
        bytes = changedFiles(valueIn(request.query, "datalist"), fault == Fault::Swap);
    else if (package && fault == Fault::Swap)
        bytes = oldPackageAs(std::atoi(name.c_str() + 4));
    else if (isPlainRelativeName(name))
        bytes = readFile(folder + (package ? name : Publisher::archive(played.version)));
    if (!bytes)
        return HttpServer::Response{404};
    return spoil({200, std::move(*bytes), "application/zip"}, fault);
}

std::string UpdateServer::changedFiles(const std::string &names, bool swapped) const
{
    // The list is read from the archive of the served version, and its codes name the files under
    // data. If the names or the list can't be parsed, the body is empty but still goes out with
    // status 200.
    std::vector<std::pair<std::string, std::string>> content;
    const auto wanted = parseJson(names);
    Zip launcher(readFile(folder + Publisher::archive(played.version)).value_or(""));
    const auto list = FileList::parse(launcher.read("launcher_new/flist").value_or(""));
    if (!wanted || !list)
        return "";
    for (const auto &[name, code] : list->fileInfoList)
        if (std::find(wanted->begin(), wanted->end(), name) != wanted->end())
            content.emplace_back(name, readFile(folder + "data/" + code).value_or(""));
    if (swapped && content.size() > 1)
        std::swap(content.front().second, content.back().second);
    return makeZip(content);
}

// An older package, with its true signature, under a new one's name.
std::optional<std::string> UpdateServer::oldPackageAs(int number) const
{
    const auto named = [](int n) { return "game" + std::to_string(n) + ".zip"; };
    // The nearest older package is taken: asked for 7 while 6 is missing, game5.zip goes out as
    // game7.zip. Its signature was made over the old name and number.
    for (int old = number - 1; old > 0; --old)
        if (auto bytes = readFile(folder + "BGK_" + std::to_string(old) + ".zip")) {
            Zip archive(std::move(*bytes));
            return makeZip({{named(number), archive.read(named(old)).value_or("")},
                            {named(number) + ".sig", archive.read(named(old) + ".sig").value_or("")}});
        }
    return readFile(folder + Publisher::archive(played.version));
}

HttpServer::Response UpdateServer::spoil(HttpServer::Response response, Fault fault)
{
    const std::size_t half = response.body.size() / 2;
    if (fault == Fault::Fail)
        return {500};
    // Half of an empty or one-byte body is 0, and then no byte is changed.
    if (fault == Fault::Damage && half)
        response.body[half] = char(~response.body[half]);
    if (fault == Fault::Stall || fault == Fault::Truncate)
        response.stopAfter = half;
    response.stall = fault == Fault::Stall;
    return response;
}
