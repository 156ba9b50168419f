/*
 * Defines the phone's service functions for Linux, with one StandIn object as their shared memory.
 * Login, prices, sharing and the fingerprint check queue their answers with answer(), which
 * delivers them on the next frame. Payments, the choice after a logout and plain messages open an
 * alert instead, and StandIn::press() passes the button to the listener, if there is one. Only one
 * alert is open at a time.
 */
#include "engine/phone/StandIn.h"
#include "engine/base/Log.h"
#include "engine/base/split.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/StoreReceipt.h"
#include "engine/time/Scheduler.h"
#include <algorithm>
#include <cstdlib>

namespace
{
constexpr const char *Chosen = "phone_account", *FirstAccount = "player1";

// The setting wins over the remembered choice, and "player1" plays where neither is there.
std::string whoPlays()
{
    return settings().text("open_id", preferences().text(Chosen, FirstAccount));
}

// The phone answers at the next frame, never from inside the call.
void answer(std::function<void()> call)
{
    // Both live on between calls, so the frame callback needs no captures, and one subscription
    // serves all answers queued until it runs.
    static std::vector<std::function<void()>> answers;
    static Subscription frame;
    answers.push_back(std::move(call));
    if (!frame.active())
        frame = scheduler().everyFrame([](double) {
            // Ended before the calls, so that an answer queued by a listener subscribes anew and
            // comes on a later frame.
            frame.end();
            for (const auto &next : std::exchange(answers, {}))
                guarded(next);
        });
}

// Calls a listener that the game may not have set.
template <class Listener, class... Values>
void tell(Listener &listener, Values &&...values)
{
    if (listener)
        listener(std::forward<Values>(values)...);
}

void explain(const std::string &title, const std::string &text)
{
    // title is the key of a text, while text is already the words to show.
    phone().alert.show(standIn().text(title), text, {standIn().text("phone_ok")}, nullptr);
}
}

Phone &phone()
{
    static Phone instance;
    return instance;
}

StandIn &standIn()
{
    static StandIn instance;
    return instance;
}

StandIn::StandIn()
{
    for (const std::string &record : split(files().read("store_prices.txt").value_or(""), "@@"))
        if (const auto parts = split(record, "__"); parts.size() >= 3)
            prices.push_back({parts[0], parts[1], parts[2], "USD"});
}

void StandIn::press(int button)
{
    if (!alert || button < 1 || button > int(alert->buttons.size()))
        return;
    // The local copy keeps the listener and what it captured alive during the call. The alert is
    // gone before that, so a listener can show a new one without losing it.
    const Alert pressed = *std::exchange(alert, std::nullopt);
    tell(alertChanged);
    tell(pressed.pressed, button);
}

std::string Phone::platform() const
{
    return settings().text("platform", "android");
}

std::string Phone::channel() const
{
    return settings().text("channel", "local");
}

// The setting "system_language" comes before the environment, where an empty variable counts as
// unset. A locale is cut to its language, so "fr_CA.UTF-8" gives "fr", but for Chinese the region
// picks the script: "zh_HK" gives "zh-Hant" and "zh_SG" gives "zh-Hans".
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

void LoginService::logIn()
{
    answer([this] {
        const std::string openId = whoPlays();
        tell(loggedIn, Account{openId, "", openId, "local"});
    });
}

void LoginService::logOut()
{
    answer([this] {
        tell(loggedOut);
        const auto &accounts = standIn().accounts;
        if (accounts.empty())
            return;
        const std::string leaving = whoPlays();
        // The account that leaves stands first, and only once: with accounts player1 and player2,
        // and player2 leaving, the buttons are player2, player1. The 1 passed to show() below
        // makes the back key keep that account.
        std::vector<std::string> choice{leaving};
        std::ranges::remove_copy(accounts, std::back_inserter(choice), leaving);
        const auto choose = [this, choice](int button) {
            const std::string &openId = choice[std::size_t(button - 1)];
            // Both are written: whoPlays() looks at this setting first and falls back on the
            // preference when there is none.
            settings().set("open_id", openId);
            preferences().set(Chosen, openId);
            preferences().flush();
            // Told last, so a listener that logs in at once gets the new account.
            tell(chosen, openId);
        };
        phone().alert.show(standIn().text("phone_account"), standIn().text("phone_who_plays"), choice, choose,
                           1);
    });
}

bool LoginService::isGuest() const
{
    return settings().flag("guest");
}

void StoreService::pay(const std::string &product, std::int64_t shopId)
{
    const auto parts = split(product, ",");
    Purchase purchase{parts[0], issueReceipt(parts[0], shopId), shopId, 0, "local"};
    for (const Price &price : standIn().prices)
        if (price.product == purchase.product)
            purchase.price = std::strtod(price.price.c_str(), nullptr);

    const auto text = standIn().text;
    const std::vector buttons{text("phone_pay"), text("phone_pay_fails"), text("phone_pay_cancel")};
    // The handler outlives this call, so it holds copies of parts, purchase and text. No back
    // button is named, so the back key means the last one, cancel.
    phone().alert.show(text("phone_store"), purchase.product, buttons, [=, this](int button) {
        if (button != 1)
            return tell(failed, text(button == 2 ? "phone_pay_failed" : "phone_pay_cancelled"));
        // A bare product name has fewer than four parts and posts nothing. The enciphered text is
        // player, receipt, shop id and whole price: "player1,R,7,4" for receipt R, shop id 7 and a
        // price of 4.99.
        if (parts.size() >= 4)
            httpPost(parts[2],
                     {{"p", encipher(parts[1] + "," + purchase.receipt + "," + std::to_string(shopId) + "," +
                                     std::to_string(std::int64_t(purchase.price)))}},
                     nullptr)
                .detach();
        tell(paid, purchase);
    });
}

void StoreService::requestPrices()
{
    answer([this] {
        // The copy keeps the loop valid if a listener changes the prices.
        for (const Price &price : std::vector(standIn().prices))
            tell(priced, price);
    });
}

// Writes the form that the constructor of StandIn reads, such as "gem__4.99__$@@pack__9.99__$";
// the currency is left out.
std::string StoreService::priceList() const
{
    std::string list;
    for (const Price &price : standIn().prices)
        list += (list.empty() ? "" : "@@") + price.product + "__" + price.price + "__" + price.symbol;
    return list;
}

void NoticeService::schedule(double delay, const std::string &text, const std::string &key,
                             std::int64_t player)
{
    logLine("notice " + key + " in " + std::to_string(std::int64_t(delay)) + " s"); // its text has his name
    // Scheduling again under the same key replaces the waiting notice, whoever it was for.
    standIn().notices.insert_or_assign(key, StandIn::Notice{delay, text, player});
}

void NoticeService::remove(const std::string &key, std::int64_t player)
{
    auto &waiting = standIn().notices;
    // Only the player it was scheduled for can remove a notice, even when the key fits.
    if (const auto found = waiting.find(key); found != waiting.end() && found->second.player == player)
        waiting.erase(found);
}

// Does nothing here, but without a definition a call to it would not link.
void NoticeService::askPermission() {}

std::string NoticeService::pushToken() const
{
    return settings().text("push_token");
}

void AnalyticsService::event(const std::string &id, const std::string &value)
{
    logLine("milestone " + id + " " + value);
    standIn().events.emplace_back(id, value);
}

void AnalyticsService::purchase(const Purchase &purchase)
{
    event("purchase", purchase.product);
}

void AnalyticsService::socialPurchase(double price, const std::string &currency)
{
    // std::to_string() writes six decimals: 4.99 becomes "4.990000 USD".
    event("social purchase", std::to_string(price) + " " + currency);
}

void AnalyticsService::castleLevel(int level)
{
    event("castle", std::to_string(level));
}

bool FingerprintService::supported() const
{
    return !settings().text("fingerprint").empty();
}

void FingerprintService::check()
{
    const std::string setting = settings().text("fingerprint");
    // Decided now and captured, so a setting changed before the next frame doesn't alter this
    // answer.
    const Answer given = setting == "success"   ? Answer::Success
                         : setting == "failure" ? Answer::Failure
                                                : Answer::Cancel;
    answer([this, given] { tell(answered, given); });
}

void SharingService::share(const Post &post)
{
    logLine("share " + post.link);
    standIn().posts.push_back(post);
    answer([this] { tell(shared); });
}

void AlertService::show(const std::string &title, const std::string &message,
                        std::vector<std::string> buttons, std::function<void(int)> pressed, int back)
{
    logLine("alert: " + title + " - " + message);
    // Counted before the vector is moved into the alert, after which its size can't be relied on.
    const int last = int(buttons.size());
    // A back of 0 means that no button was named: with three buttons it becomes 3.
    standIn().alert = {title, message, std::move(buttons), std::move(pressed), back ? back : last};
    tell(standIn().alertChanged);
}

bool AlertService::takeBackKey()
{
    const auto &alert = standIn().alert;
    if (!alert)
        return false;
    // back is passed by value, so press() may empty the alert that it came from.
    standIn().press(alert->back);
    return true;
}

void OutsideService::openAddress(const std::string &url)
{
    logLine("open " + url);
    standIn().addresses.push_back(url);
    // This alert takes the place of one that is still open, whose listener is then never called.
    explain("phone_address", standIn().text("phone_address_text") + "\n" + url);
}

void OutsideService::openHelpDesk(const std::vector<std::string> &)
{
    logLine("help desk"); // who asks and what was paid stays out of the log
    explain("phone_help", standIn().text("phone_help_text"));
}

void OutsideService::showLeaderboard(const std::string &board, std::int64_t score)
{
    logLine("leaderboard " + board + " " + std::to_string(score));
}

void OutsideService::leaveGame()
{
    tell(standIn().leave);
}
