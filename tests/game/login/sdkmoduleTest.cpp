#include "game/login/sdkmodule.h"
#include "engine/phone/LocalPhone.h"
#include "game/core/global.h"
#include "game/core/screens.h"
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
