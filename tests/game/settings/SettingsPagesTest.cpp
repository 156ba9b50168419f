#include "engine/app/App.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/Phone.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "support/FullPhone.h"
#include "support/PageTest.h"

using SettingsPages = PageTest;

TEST_F(SettingsPages, AGuestIsAskedBeforeHeLogsOutToBindHisAddress)
{
    int left = 0;
    std::vector<MessageBox> questions;
    for (const char *guest : {"on", "off"}) {
        settings().set("guest", guest);
        open("bind_email");
        screens().showMessage = [&](const MessageBox &box) { questions.push_back(box); };
        phone().login.loggedOut = [&] { ++left; };
        press("btn_bunding");
        EXPECT_EQ(left, phone().login.isGuest() ? 0 : 1);
    }
    ASSERT_EQ(questions.size(), 1u);
    EXPECT_EQ(questions[0].content, i18n("tip_account"));
    questions[0].callback();
    advance(1);
    EXPECT_EQ(left, 2);
}

TEST_F(SettingsPages, AChoiceThatAFullPhoneCantKeepIsToldAndKeptOnceThereIsRoom)
{
    constexpr const char *AskBeforeGold = "btn_switch_3";
    preferences().set("instant_setting", "off");
    open("settings");
    {
        const FullPhone full;
        press(AskBeforeGold);
        ASSERT_TRUE(phone().alert.open);
        EXPECT_EQ(phone().alert.open->message, i18n("STR_LCHER_NO_ROOM"));
    }
    app().setAway(true); // and there the phone ends it
    preferences().reload();
    EXPECT_EQ(preferences().text("instant_setting"), "on");
}
