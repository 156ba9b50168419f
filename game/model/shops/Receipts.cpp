#include "game/model/shops/Receipts.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/time/Scheduler.h"
#include "game/core/ModuleMgr.h"
#include <sstream>

namespace
{
constexpr const char *Key = "PendingReceipts"; // a line each: the confirmation, a blank, the address
constexpr double BetweenTries = 30;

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

void Receipts::add(const std::string &address, const std::string &confirmation)
{
    std::vector<std::string> entries = pending();
    entries.push_back(confirmation + " " + address);
    store(entries);
    send(entries.back());
}

void Receipts::sendAll()
{
    for (const std::string &entry : pending())
        send(entry);
}

void Receipts::send(const std::string &entry)
{
    const std::size_t blank = entry.find(' ');
    const auto answered = [this, entry](const HttpResponse &answer) {
        if (answer.ok()) {
            std::vector<std::string> entries = pending();
            std::erase(entries, entry);
            return store(entries);
        }
        logLine("the server hasn't taken a receipt of the store yet");
        nextTry = scheduler().after(BetweenTries, [this] { sendAll(); });
    };
    requests[entry] = httpPost(entry.substr(blank + 1), {{"p", entry.substr(0, blank)}}, answered);
}
