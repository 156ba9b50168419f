/*
 * Plays the phone's services on a desktop machine from settings, a price file and alerts. Answers
 * that need no choice go through LocalPhone::answer() and reach the game's listeners on the next
 * frame. A payment, or the choice of an account after a logout, waits until LocalAlert::press()
 * gets a valid button. Much of what the game asked for stays in public members, where it can be
 * read afterwards.
 */
#include "engine/phone/LocalPhone.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/StoreReceipt.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Scheduler.h"
#include <cstdlib>

namespace
{
// Gives at least one part: "" gives one empty string and "a,,b" gives three, so parts[0] exists
// for every caller here. The separator must not be empty, or the loop would never advance.
std::vector<std::string> split(std::string_view text, std::string_view between)
{
    std::vector<std::string> parts;
    while (true) {
        const std::size_t end = text.find(between);
        parts.emplace_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return parts;
        text.remove_prefix(end + between.size());
    }
}

// Calls a listener that the game may not have set.
template <class Listener, class... Values>
void tell(Listener &listener, Values &&...values)
{
    if (listener)
        listener(std::forward<Values>(values)...);
}
}

LocalPhone &localPhone()
{
    static LocalPhone instance;
    return instance;
}

Phone &phone()
{
    // Built first, so that it is destroyed after the Phone that is made from its parts.
    LocalPhone &local = localPhone();
    static Phone instance{local.login,   local.store, local.notices, local.analytics, local.fingerprint,
                          local.sharing, local.alert, local.voice,   local.outside};
    return instance;
}

std::string Phone::platform() const
{
    return settings().text("platform", "android");
}

std::string Phone::channel() const
{
    return settings().text("channel", "local");
}

// The first variable that isn't empty decides, in the order in which POSIX ranks them, and the
// setting "system_language" overrides it. "zh_TW.UTF-8" gives "zh-Hant", "zh_CN" gives "zh-Hans",
// "de_DE.UTF-8" gives "de" and "C.UTF-8" gives "en".
std::string Phone::language() const
{
    std::string_view system = "en";
    for (const char *name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char *value = std::getenv(name); value && *value) {
            system = value;
            break;
        }
    if (system.starts_with("zh"))
        system = system.starts_with("zh_TW") || system.starts_with("zh_HK") ? "zh-Hant" : "zh-Hans";
    else
        system = system.starts_with("C") || system.starts_with("POSIX") ? "en" : system.substr(0, 2);
    return settings().text("system_language", system);
}

std::string Phone::appVersion() const
{
    return settings().text("app_version", "1.1.9");
}

void LocalPhone::answer(std::function<void()> call)
{
    answers.push_back(std::move(call));
    if (!frame.active())
        frame = scheduler().everyFrame([this](double) {
            // The subscription ends and the list is swapped out before the calls, so a listener
            // that calls answer() again starts a new list for a later frame instead of growing the
            // one being walked.
            frame.end();
            for (const auto &next : std::exchange(answers, {}))
                guarded(next);
        });
}

void LocalLogin::logIn()
{
    localPhone().answer([this] {
        // Looked at when the answer is due, so a change made after logIn() still counts.
        if (closes)
            return tell(closed);
        const std::string openId = settings().text("open_id", "player1");
        tell(loggedIn, Account{openId, "", openId, "local"});
    });
}

void LocalLogin::logOut()
{
    localPhone().answer([this] {
        tell(loggedOut);
        if (!accounts.empty())
            localPhone().alert.show("Account", "Who plays on this device?", accounts, [this](int button) {
                // Buttons count from 1 and the list from 0: button 2 is accounts[1]. The next
                // logIn() reads this setting.
                settings().set("open_id", accounts[std::size_t(button - 1)]);
            });
    });
}

bool LocalLogin::isGuest() const
{
    return settings().flag("guest");
}

// "gem__4.99__$@@pack__9.99__$" gives two prices. Records with fewer than three parts are skipped,
// so a missing file leaves the list empty.
LocalStore::LocalStore()
{
    for (const std::string &record : split(files().read("store_prices.txt").value_or(""), "@@"))
        if (const auto parts = split(record, "__"); parts.size() >= 3)
            prices.push_back({parts[0], parts[1], parts[2], "USD"});
}

void LocalStore::pay(const std::string &product, std::int64_t shopId)
{
    // On Android the text names the player, the address that takes the receipt and the server as well.
    const auto parts = split(product, ",");
    Purchase purchase{parts[0], issueReceipt(parts[0], shopId), shopId, 0, "local"};
    // A product that is not in the list keeps the price 0.
    for (const Price &price : prices)
        if (price.product == purchase.product)
            purchase.price = std::strtod(price.price.c_str(), nullptr);

    // parts and purchase are captured by copy, as pay() has returned by the time a button is
    // pressed.
    localPhone().alert.show("Store", purchase.product, {"Pay", "Fail", "Cancel"}, [=, this](int button) {
        if (button != 1)
            return tell(failed, std::string(button == 2 ? "The payment failed." : "Cancelled."));
        // Only the long form of the product text names an address to post to. The price is cut to
        // a whole number: 4.99 goes out as 4.
        if (parts.size() >= 4)
            httpPost(parts[2],
                     {{"p", encipher(parts[1] + "," + purchase.receipt + "," + std::to_string(shopId) + "," +
                                     std::to_string(std::int64_t(purchase.price)))}},
                     nullptr)
                .detach();
        tell(paid, purchase);
    });
}

void LocalStore::requestPrices()
{
    localPhone().answer([this] {
        // Walks a copy, so a listener may change prices during the loop.
        for (const Price &price : std::vector(prices))
            tell(priced, price);
    });
}

std::string LocalStore::priceList() const
{
    std::string list;
    for (const Price &price : prices)
        list += (list.empty() ? "" : "@@") + price.product + "__" + price.price + "__" + price.symbol;
    return list;
}

// A second notice with the same key replaces the first. Nothing here counts the delay down; it is
// only kept with the notice.
void LocalNotices::schedule(double delay, const std::string &text, const std::string &key,
                            std::int64_t player)
{
    logLine("notice in " + std::to_string(std::int64_t(delay)) + " s: " + text);
    waiting.insert_or_assign(key, Notice{delay, text, player});
}

void LocalNotices::remove(const std::string &key, std::int64_t player)
{
    // The key alone is not enough: a notice that another player scheduled under it stays.
    if (const auto found = waiting.find(key); found != waiting.end() && found->second.player == player)
        waiting.erase(found);
}

std::string LocalNotices::pushToken() const
{
    return settings().text("push_token");
}

void LocalAnalytics::event(const std::string &id, const std::string &value)
{
    logLine("event " + id + " " + value);
    events.emplace_back(id, value);
}

void LocalAnalytics::purchase(const Purchase &purchase)
{
    event("purchase", purchase.product);
}

void LocalAnalytics::socialPurchase(double price, const std::string &currency)
{
    event("social purchase", std::to_string(price) + " " + currency);
}

void LocalAnalytics::castleLevel(int level)
{
    event("castle", std::to_string(level));
}

bool LocalFingerprint::supported() const
{
    return !settings().text("fingerprint").empty();
}

void LocalFingerprint::check()
{
    const std::string setting = settings().text("fingerprint");
    // Any text but these two, an unset one included, counts as a cancel.
    const Answer answer = setting == "success"   ? Answer::Success
                          : setting == "failure" ? Answer::Failure
                                                 : Answer::Cancel;
    localPhone().answer([this, answer] { tell(answered, answer); });
}

void LocalSharing::share(const Post &post)
{
    logLine("share " + post.link);
    posts.push_back(post);
    localPhone().answer([this] { tell(shared); });
}

void LocalAlert::show(const std::string &title, const std::string &message, std::vector<std::string> buttons,
                      std::function<void(int)> pressed)
{
    logLine("alert: " + title + " - " + message);
    // An alert that is still open is replaced and its listener never called: a payment waiting
    // there gets neither paid nor failed.
    open = {title, message, std::move(buttons), std::move(pressed)};
    tell(changed);
}

void LocalAlert::press(int button)
{
    if (!open || button < 1 || button > int(open->buttons.size()))
        return;
    // open is emptied before the listener runs, since the listener may show the next alert, which
    // a later clearing would wipe out.
    const Open pressed = *std::exchange(open, std::nullopt);
    tell(changed);
    tell(pressed.pressed, button);
}

bool LocalAlert::takeBackKey()
{
    if (!open)
        return false;
    press(int(open->buttons.size()));
    return true;
}

void LocalVoice::play(const std::string &file)
{
    // Has to come before the next line, as stop() also clears current.
    stop();
    current = file;
    effect = sounds().play(file);
}

void LocalVoice::stop()
{
    sounds().stop(effect);
    current.clear();
}

bool LocalVoice::playing() const
{
    // current stays set after a sound has ended by itself, so sounds() has to be asked as well.
    return !current.empty() && (endless || sounds().isPlaying(effect));
}

void LocalOutside::openAddress(const std::string &url)
{
    logLine("open " + url);
    addresses.push_back(url);
}

void LocalOutside::openHelpDesk(const std::vector<std::string> &values)
{
    logLine("help desk"); // who asks and what was paid stays out of the log
    helpDeskCalls.push_back(values);
    localPhone().alert.show("Help desk", "On a phone, the help pages open here.", {"OK"}, nullptr);
}

void LocalOutside::showLeaderboard(const std::string &board, std::int64_t score)
{
    logLine("leaderboard " + board + " " + std::to_string(score));
    scores[board] = score;
}

void LocalOutside::leaveGame()
{
    left = true;
    tell(leave);
}
