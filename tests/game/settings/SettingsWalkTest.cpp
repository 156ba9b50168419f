/*
 * Walks through the settings as a player does, with a running game and a server that answers:
 * changing the language, binding an address and exchanging a gift code. Each walk logs in as the
 * same account, goes to a page, taps, and waits for what the server sends back. The two walks
 * about presents also compare the number of new mails before and after.
 */
#include "engine/files/Preferences.h"
#include "engine/sound/Sounds.h"
#include "engine/widget/TextField.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/settings/settingsPages.h"
#include "game/ui/pages.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, ChangesItsLanguageAndLogsInAgain)
{
    startAs("anna");
    enterGame();
    // The settings are opened after the push states have come from the server.
    ASSERT_TRUE(waitUntil([] { return playerMgr().GetPushState(PushChest); }));
    openPage(MoreHelpPage);
    tapText(i18n("more_help_setting"));
    ASSERT_TRUE(sees("btn_switch_1"));
    EXPECT_EQ(preferences().text("music_setting"), "on");
    EXPECT_EQ(preferences().text("instant_setting"), "off") << "the main screen has set it";
    tap("btn_switch_1");
    EXPECT_EQ(preferences().text("music_setting"), "off");

    tap("btn_change");
    EXPECT_FALSE(shows("img_top")) << "it is the language in use: nothing to confirm";
    // The choice starts at the language in use, so two steps to the right lead to index 2 of the
    // list.
    tap("btn_right");
    tap("btn_right");
    EXPECT_EQ(text("lab_language"), getAllianceLanguage()[2]);
    tap("btn_change");
    advance(1);
    tapText(i18n("btn_title_sure"));
    ASSERT_TRUE(waitUntil([this] { return sceneName() == "LoginScene"; }));
    EXPECT_TRUE(isArabLanguageVersion());
    EXPECT_EQ(savedLanguage(), LanguageType::ARABIC);
}

TEST_F(GameWalk, IsSentThePresentForHisAddressOnce)
{
    startAs("anna");
    enterGame();
    openPage(MoreHelpPage);
    ASSERT_TRUE(reads(i18n("bunding_mail_title")));
    pushPage(BundingEmailPage);
    ASSERT_TRUE(reads(i18n("get_reward")));
    // Taken before the tap, as the mail may arrive while the text is still awaited.
    const int before = MailLogic::GetNewSize();
    tap("btn_bunding");
    EXPECT_TRUE(reads(i18n("tip_send_invite_code_success")));
    EXPECT_TRUE(waitUntil([&] { return MailLogic::GetNewSize() > before; }));
    back();
    advance(1);
    EXPECT_FALSE(enabled("btn_bunding"));
    back();
    advance(1);
    EXPECT_FALSE(labelWith(i18n("bunding_mail_title"))) << "there is nothing more to get";
}

TEST_F(GameWalk, ExchangesAGiftCodeOnce)
{
    startAs("anna");
    enterGame();
    openPage(ExchangeGiftPage);
    tap("btn_2");
    auto &code = node<TextField>("edit_code");
    code.open();
    // Blanks are dropped while typing, which leaves 11 letters. That is one too few for the
    // button, and the E makes the twelfth.
    code.type("  OASIS WELCOM");
    EXPECT_EQ(code.text(), "OASISWELCOM");
    EXPECT_FALSE(enabled("btn_exchange"));
    code.type("E");
    const int before = MailLogic::GetNewSize();
    tap("btn_exchange");
    EXPECT_TRUE(reads(i18n("exchange_success")));
    EXPECT_TRUE(waitUntil([&] { return MailLogic::GetNewSize() > before; }));
    back();
    advance(1);
    // The same code a second time must be refused by name and not just ignored.
    tap("btn_exchange");
    EXPECT_TRUE(reads(i18n("has_been_used_account")));
}
