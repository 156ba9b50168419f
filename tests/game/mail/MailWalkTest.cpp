/*
 * Walks through the game's pages against the local server as a player would, tapping buttons and
 * reading texts. The first walk takes the gift out of a mail, deletes that mail and sends a
 * present to a second player. The second stages a battle on the server, then opens its report and
 * plays the fight again. Checks compare the page, the player's own models and the server's saved
 * state, and each step relies on the page that the step before it left open.
 */
#include "engine/widget/TextField.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/screens/mail/mailPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/reports/reports.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, TakesAGiftFromTheMailAndSendsAPresent)
{
    Player &anna = *server.world.rolesOf("anna")[0], &ben = *server.world.rolesOf("ben")[0];
    server.world.transaction([&] { sendMail(anna, newMail(MAIL_GATHER)); });
    startAs("anna");
    enterGame();
    // The box holds one mail besides the one sent above, so two are new.
    ASSERT_TRUE(waitUntil([] { return MailLogic::GetNewSize() == 2; }));
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    tap("btn_mail");
    tapText(i18n("text_email_system"));
    // While the gift is untaken, both ways of deleting are refused. btn_left closes the notice so
    // that the next round can start.
    for (const char *button : {"btn_delete", "btn_deleteAll"}) {
        tap("btn_check");
        tap(button);
        EXPECT_TRUE(reads(i18n("mail_take_first"))) << button;
        tap("btn_left");
    }
    EXPECT_EQ(std::as_const(anna).state<saved::MailBox>().mails_size(), 2) << "only this section is cleared";
    tapText(i18n("mail_send_item_title_102"));
    tapText(i18n("btn_get_attachment"));
    closeRewards();
    EXPECT_EQ(playerMgr().GetGoodsCount(GOLD), gold + 100);
    EXPECT_EQ(MailLogic::GetNewSize(), 1);
    tapText(i18n("btn_delete_mail"));
    ASSERT_TRUE(waitUntil([] { return MailLogic::GetMailListBySort(MailSortType::System).empty(); }));

    pushPage(MailSendPage, PlayerNo(ben.id));
    ASSERT_TRUE(sees("btn_add"));
    node<TextField>("edit_text").type("For your city");
    tap("btn_add");
    tap("btn_3");
    advance(0.5);
    // The row tapped below and this entry share index 1, so the test needn't know which item
    // stands there.
    const std::int64_t chosen = ShopLogic::GetBagInShopOrder(SpeedUp_S).at(1).GoodID.ObjectID;
    ScreenTest::tap(*node<TableViewController>("list").getCellAtIndex(1)->find("btn_buy_new"));
    tapText(i18n("btn_send_mail"));
    ASSERT_TRUE(reads(i18n("mail_send_success")));
    // New mail is appended, so the last one is the present.
    const tutorial::Mail &got = *std::as_const(ben).state<saved::MailBox>().mails().rbegin();
    EXPECT_EQ(got.content(), "For your city");
    EXPECT_EQ(countsOf(got.item()), (ObjectCounts{{chosen, 1}}));
}

TEST_F(GameWalk, WinsABattleAndWatchesItAgain)
{
    startAs("anna");
    enterGame();
    server.world.transaction([&] {
        const Player &anna = *server.world.find(global().playerid);
        Battle battle{{anna.id, {10, 10}, {fighterOf(anna, {{Militia, 1, 500}})}},
                      {Boar, {12, 12}, {monsterFighter(Boar, {{Slingers, 1, 60}})}}};
        fight(battle, 1);
        battle.attack.armies[0].loot = {{FOOD, 777}};
        sendBattleReports(server.world, battle);
    });
    ASSERT_TRUE(reads("X777"));
    advance(1.5);
    tapAt({320, 20});
    advance(1);
    tap("btn_mail");
    tapText(i18n("battleReport"));
    tapText(i18n("text_email_battle_win"));
    ASSERT_TRUE(sees("img_fight_report"));
    EXPECT_FALSE(enabled("btn_vs")) << "a monster has no bonuses";
    tap("img_fight_report");
    tapText(i18n("word_Star_Fight"));
    advance(20);
    // When the replay is over, none of the Boar's 60 Slingers is left.
    EXPECT_TRUE(reads("0/60"));
    EXPECT_EQ(text("btn_StarFight"), i18n("word_Fight_Rest"));
}
