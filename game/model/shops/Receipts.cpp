/*
 * Keeps paid purchases in the preferences until a game server has dealt with them, so that a
 * receipt outlasts a lost connection or a restart. expect notes who is playing under the shop's
 * id, add turns a finished payment into a stored entry, and sendAll posts the stored entries. An
 * entry leaves the list on success or when the answer calls it worthless; after any other answer a
 * timer sends the list again.
 */
#include "game/model/shops/Receipts.h"
#include "engine/base/Log.h"
#include "engine/base/split.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "engine/time/Scheduler.h"
#include "game/core/keepPreferences.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include <sstream>

namespace
{
constexpr const char *Key = "PendingReceipts"; // a line each: the server's id, a blank, the confirmation
constexpr double BetweenTries = 30, Patience = 5;

// "server player"
std::string whoPlays()
{
    return std::to_string(serverMgr().GetCurrentServerID()) + " " + std::to_string(playerMgr().GetPlayerid());
}

std::string buyerKey(std::int64_t shopId)
{
    return "Buyer" + std::to_string(shopId);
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
}
}

bool Receipts::expect(std::int64_t shopId)
{
    preferences().remove(buyerKey(shopId)); // else nothing new might be written, and a full phone not noticed
    preferences().set(buyerKey(shopId), whoPlays());
    return keepPreferences();
}

void Receipts::add(const StoreService::Purchase &paid)
{
    // The buyer noted by expect goes before the present player, so a payment that arrives after a
    // change of account still names the one who made it. "5 1001" splits into server 5 and player
    // 1001.
    const auto buyer = split(preferences().text(buyerKey(paid.shopId), whoPlays()), " ");
    const std::string confirmation = buyer.at(1) + "," + paid.receipt + "," + std::to_string(paid.shopId) +
                                     "," + std::to_string(std::int64_t(paid.price));
    std::vector<std::string> entries = pending();
    awaited = entries.emplace_back(buyer.at(0) + " " + encipher(confirmation));
    isSaid = false;
    // Stored before the first try, so the entry is there for a later sendAll even if no answer
    // comes.
    store(entries);
    keepPreferences();
    patience = scheduler().after(Patience, [this] { tellThatItIsKept(); });
    sendAll();
}

void Receipts::tellThatItIsKept()
{
    // exchange lets the message appear once for each purchase, though both the patience timer and
    // a failed try ask for it. It is over when awaited is cleared or passes to a newer purchase.
    if (!awaited.empty() && !std::exchange(isSaid, true))
        screens().showMessage({.content = i18n("recharge_payment_kept"),
                               .isOver = [this, entry = awaited] { return awaited != entry; }});
}

void Receipts::sendAll()
{
    for (const std::string &entry : pending())
        send(entry);
}

void Receipts::send(const std::string &entry)
{
    const std::size_t blank = entry.find(' ');
    // atoi stops at the blank, so "5 abc" asks for server 5. Without an address the entry just
    // stays stored.
    const std::string address = serverMgr().payAddress(std::atoi(entry.c_str()));
    if (address.empty())
        return;
    const auto answered = [this, entry](const HttpResponse &answer) {
        if (answer.status == RechargeLT::WorthlessReceipt)
            rechargeMgr().purchaseRefused();
        if (answer.ok() || answer.status == RechargeLT::WorthlessReceipt) {
            // The list is read anew, since other purchases may have been added or settled while
            // this request was out.
            std::vector<std::string> entries = pending();
            std::erase(entries, entry);
            store(entries);
            if (entry == awaited)
                awaited.clear();
            return void(preferences().flush());
        }
        logLine("the server hasn't taken a receipt of the store yet");
        if (entry == awaited)
            tellThatItIsKept();
        nextTry = scheduler().every(BetweenTries, [this] { // after() would end on the way to the login screen
            nextTry.end();
            sendAll();
        });
    };
    // Only the enciphered part after the blank is posted. Requests are filed by entry, so a
    // repeated try takes the place of the earlier one.
    requests[entry] = httpPost(address, {{"p", entry.substr(blank + 1)}}, answered);
}
