#include "game/model/shops/Receipts.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/time/Scheduler.h"
#include "game/core/ModuleMgr.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/login/sdkmodule.h"
#include <sstream>

namespace
{
constexpr const char *Key = "PendingReceipts"; // a line each: the server's id, a blank, the confirmation
constexpr double BetweenTries = 30;

std::string thisServer()
{
    return std::to_string(serverMgr().GetCurrentServerID()) + " ";
}

std::vector<std::string> pending()
{
    std::vector<std::string> entries;
    std::istringstream lines(preferences().text(Key));
    for (std::string line; std::getline(lines, line);)
        entries.push_back(line);
    return entries;
}

void store(const std::vector<std::string> &entries)
{
    std::string lines;
    for (const std::string &entry : entries)
        lines += entry + "\n";
    preferences().set(Key, lines);
    preferences().flush();
}
}

Receipts &receipts()
{
    return sharedMgr<Receipts>();
}

void Receipts::add(const std::string &confirmation)
{
    std::vector<std::string> entries = pending();
    entries.push_back(thisServer() + confirmation);
    store(entries);
    send(entries.back());
}

void Receipts::sendAll()
{
    for (const std::string &entry : pending())
        if (entry.starts_with(thisServer()))
            send(entry);
}

void Receipts::send(const std::string &entry)
{
    const auto answered = [this, entry](const HttpResponse &answer) {
        if (answer.ok() || answer.status == Worthless) {
            std::vector<std::string> entries = pending();
            std::erase(entries, entry);
            return store(entries);
        }
        logLine("the server hasn't taken a receipt of the store yet");
        nextTry = scheduler().after(BetweenTries, [this] { sendAll(); });
    };
    requests[entry] = httpPost(sdkmodule::payAddress(), {{"p", entry.substr(thisServer().size())}}, answered);
}
