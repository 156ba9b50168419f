#include "game/model/login/sdkmodule.h"
#include "engine/files/Settings.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/Phone.h"
#include "game/core/Launcher.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/model/player/PlayerMgr.h"
#include "support/TestWebServer.h"
#include "support/waitUntil.h"
#include <gtest/gtest.h>

TEST(sdkmodule, TakesFiveAccountsADevice)
{
    MessageBox refusal;
    screens().showMessage = [&](const MessageBox &box) { refusal = box; };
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

TEST(sdkmodule, BringsAPurchaseToTheServer)
{
    TestWebServer web;
    web.answer("/pay", {});
    settings().set("cipher_key", "local");
    Launcher.payUrl = "http://%s/pay";
    global().DN = web.url("").substr(7);
    playerMgr().SetPayerid(123);
    sdkmodule::listen();

    settings().set("platform", "ios");
    phone().store.paid({"gold_1", "abc", 7, 4.99, "transaction"});
    ASSERT_TRUE(waitUntil([&] { return !web.requests().empty(); }));
    EXPECT_EQ(decipher(web.requests()[0].form.at("p")), "123,abc,7,4");
    EXPECT_TRUE(global().purchase.isAppleRecharge);
    EXPECT_EQ(global().purchase.ApplePruductID, "gold_1");

    phone().store.priced({"gold_1", "6", "\uFFE5", "CNY"});
    phone().store.priced({"gold_1", "30", "\uFFE5", "CNY"});
    EXPECT_EQ(global().storePrices.at("gold_1").price, "30");
    EXPECT_EQ(global().storePrices.at("gold_1").symbol, "\u00A5");

    phone().store.failed("The card was refused.");
    ASSERT_TRUE(phone().alert.open);
    EXPECT_EQ(phone().alert.open->message, "The card was refused.");
}
