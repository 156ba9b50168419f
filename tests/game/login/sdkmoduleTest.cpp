/*
 * Checks the way from a login to a paid purchase: which accounts a device takes, how a payment
 * becomes an enciphered receipt posted to the game server, and what the player reads when that is
 * slow, refused or impossible. Recharge() begins a purchase, the phone's store reports back with
 * paid(), priced() or failed(), and what sdkmodule::listen() has set up carries the receipt on.
 * The tests wait for the web server's request count or for a message to change.
 */
#include "game/model/login/sdkmodule.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/net/listenHere.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/StandIn.h"
#include "game/core/Launcher.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/Receipts.h"
#include "game/model/shops/RechargeMgr.h"
#include "phone/FullPhone.h"
#include "phone/waitUntil.h"
#include "proto/globalcmd.h"
#include "support/TestWebServer.h"
#include <functional>
#include <gtest/gtest.h>
#include <string>
#include <unistd.h>
#include <vector>

TEST(sdkmodule, TakesFiveAccountsADevice)
{
    MessageBox refusal;
    screens().showMessage = [&](const MessageBox &box) { refusal = box; };
    // Six logins but five accounts, since "a" comes twice and counts once. That makes "f" the
    // sixth, and its refusal leaves "e" logged in.
    for (const char *account : {"a", "b", "a", "c", "d", "e"}) {
        sdkmodule::sdkLoginCallBack(account);
        EXPECT_EQ(global().openid, account);
    }
    sdkmodule::sdkLoginCallBack("f");
    EXPECT_EQ(global().openid, "e");
    EXPECT_TRUE(refusal.callback) << "its button logs the account out";

    sdkmodule::sdkLoginCallBack("b");
    EXPECT_EQ(global().openid, "b") << "the five stay welcome";
    sdkmodule::sdkLogoutCallBack();
    EXPECT_EQ(global().openid, "");
}

namespace
{
// A phone with a store, and a server that takes receipts.
struct Purchase : testing::Test {
    Purchase()
    {
        web.answer("/pay", {});
        settings().set("cipher_key", "local");
        settings().set("platform", "ios");
        Launcher.payUrl = "http://%s/pay";
        global().DN = web.url("").substr(7);
        serverMgr().SetCurrentServerID(1);
        playerMgr().SetPayerid(123);
        // Comes last, when the address, the server and the player that a receipt needs are in
        // place.
        sdkmodule::listen();
    }

    TestWebServer web;
};
}

TEST_F(Purchase, IsBroughtToTheServer)
{
    phone().store.paid({"gold_1", "abc", 7, 4.99, "transaction"});
    ASSERT_TRUE(waitUntil([&] { return !web.requests().empty(); }));
    // The fields are the player's ID, the receipt, the 7 as it was given and the price cut, not
    // rounded, to a whole number: 4.99 becomes 4.
    EXPECT_EQ(decipher(web.requests()[0].form.at("p")), "123,abc,7,4");
    EXPECT_TRUE(global().purchase.isAppleRecharge);
    EXPECT_EQ(global().purchase.ApplePruductID, "gold_1");

    // A second price for the same product replaces the first, and the full-width yen sign U+FFE5
    // is turned into U+00A5.
    phone().store.priced({"gold_1", "6", "\uFFE5", "CNY"});
    phone().store.priced({"gold_1", "30", "\uFFE5", "CNY"});
    EXPECT_EQ(global().storePrices.at("gold_1").price, "30");
    EXPECT_EQ(global().storePrices.at("gold_1").symbol, "\u00A5");

    phone().store.failed("The card was refused.");
    ASSERT_TRUE(standIn().alert);
    EXPECT_EQ(standIn().alert->message, "The card was refused.");
}

TEST_F(Purchase, GoesToTheServerOfWhoeverBeganItThoughABrotherPlaysElsewhere)
{
    const TestWebServer elsewhere;
    const auto host = [](const TestWebServer &server) { return server.url("").substr(7); };
    rechargeMgr().Recharge("gold_1", 7);
    playerMgr().SetPayerid(456);
    serverMgr().SetCurrentServerID(2);
    global().DN = host(elsewhere);
    // The store is answered after player and server have changed. The purchase still belongs to
    // player 123 on server 1, who began it.
    standIn().press(1);
    EXPECT_FALSE(waitUntil([&] { return !web.requests().empty(); }, 1)) << "nobody knows where it stands";

    web.answer("/list", {.body = R"([{"ID":1,"Status":5,"DN":")" + host(web) + R"("}])"});
    Launcher.requestServerListUrl = web.url("/list");
    serverMgr().ReqServerList();
    ASSERT_TRUE(waitUntil([] { return serverMgr().GetServerInfoByID(1).has_value(); }));
    receipts().sendAll();
    // Both requests reach the same web server: the first was for the list, the second is the
    // receipt.
    ASSERT_TRUE(waitUntil([&] { return web.requests().size() == 2; }));
    EXPECT_TRUE(decipher(web.requests()[1].form.at("p"))->starts_with("123,"));
    EXPECT_TRUE(elsewhere.requests().empty());
}

TEST_F(Purchase, NobodyPaysWhileThePhoneIsTooFullForTheReceipt)
{
    files().setSearchFolders({ASSETS});
    i18n.load();
    rechargeMgr().Recharge("gold_1", 7); // and thinks better of it
    {
        // The phone is full as long as this object lives, so the end of the block makes room
        // again.
        const FullPhone full;
        rechargeMgr().Recharge("gold_1", 7);
        ASSERT_TRUE(standIn().alert);
        EXPECT_EQ(standIn().alert->message, i18n("STR_LCHER_NO_ROOM"));
    }
    rechargeMgr().Recharge("gold_1", 7);
    EXPECT_EQ(standIn().alert->message, "gold_1") << "there is room again: the store asks";
}

TEST_F(Purchase, WhoHasPaidReadsOnceThatTheGoldWillCome)
{
    files().setSearchFolders({ASSETS});
    i18n.load();
    std::vector<std::string> said;
    screens().showMessage = [&](const MessageBox &box) { said.push_back(box.content); };
    web.answer("/pay", {.status = 503});
    phone().store.paid({"gold_1", "receipt", 7, 4.99, "transaction"});
    // More than two requests show that a 503 leads to further tries, yet the message must not come
    // again with each of them.
    ASSERT_TRUE(waitUntil([&] { return web.requests().size() > 2; }, 100));
    EXPECT_EQ(said, std::vector{i18n("recharge_payment_kept")});
}

TEST_F(Purchase, WhoHasPaidReadsSoonThatTheServerSaysNothingUnlessTheGoldHasCome)
{
    files().setSearchFolders({ASSETS});
    i18n.load();
    std::vector<std::string> said;
    std::function<bool()> isOver;
    screens().showMessage = [&](const MessageBox &box) {
        said.push_back(box.content);
        // Kept so that the box can be asked again later: false while the payment is unsettled,
        // true once the credit has come.
        isOver = box.isOver;
    };
    int port = 0;
    // Nobody accepts or answers on this socket, so a receipt sent there is left waiting instead of
    // failing at once as with the 503.
    const int silent = listenHere(port);
    global().DN = "127.0.0.1:" + std::to_string(port);
    phone().store.paid({"gold_1", "receipt", 7, 4.99, "transaction"});
    EXPECT_TRUE(waitUntil([&] { return !said.empty(); }, 6));
    // The condition never holds, so this just lets time pass to show that the message isn't
    // repeated.
    waitUntil([] { return false; }, 40);
    EXPECT_EQ(said, std::vector{i18n("recharge_payment_kept")});
    EXPECT_FALSE(isOver());

    rechargeMgr(); // hears the game server
    phone().store.paid({"gold_1", "another", 7, 4.99, "transaction"});
    // The credit comes over the game connection, while the post itself is still unanswered. It has
    // to hold back the message for the second purchase, so the count stays at 1 after another long
    // wait.
    CommandMessage credited(CMD_GAME_MOREMONEY, STC_MOREMONEY_RECHARGE_BACK);
    credited.WriteByte(1);
    svrconn().dispatchcmd(credited);
    waitUntil([] { return false; }, 40);
    EXPECT_EQ(said.size(), 1u);
    EXPECT_TRUE(isOver());
    ::close(silent);
}

TEST_F(Purchase, ARefusedReceiptIsToldHereAndNotSentAgain)
{
    files().setSearchFolders({ASSETS});
    i18n.load();
    std::string said;
    screens().showMessage = [&](const MessageBox &box) { said = box.content; };
    // Unlike the 503, this status settles the matter: the purchase flag is cleared and the count
    // of requests stays at one.
    web.answer("/pay", {.status = RechargeLT::WorthlessReceipt});
    phone().store.paid({"gold_1", "made up", 7, 4.99, "transaction"});
    ASSERT_TRUE(waitUntil([&] { return !said.empty(); }));
    EXPECT_EQ(said, i18n("tip_error_recharge_fail"));
    EXPECT_FALSE(global().purchase.isAppleRecharge);
    EXPECT_FALSE(waitUntil([&] { return web.requests().size() > 1; }, 60));
}
