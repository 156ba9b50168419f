/*
 * Plays an ordinary player's side of alliance life: choosing among invitations and applying, then
 * starring shop goods, sending red packets and lifting a donation block. The world is prepared in
 * a transaction, the player sits down, and presses on the client are checked against the saved
 * state of the local server. When a test changes the world later on, the client has to ask for the
 * new data before the screen that needs it is opened.
 */
#include "game/core/constants/alliance.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "game/screens/alliance/technology/AllianceTechUpGrade.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/chat.pb.h"
#include "support/Sitting.h"
#include <algorithm>
#include <map>
#include <string>

namespace
{
using MemberWalk = Sitting;
}

TEST_F(MemberWalk, AnswersTheChosenInvitationAndTakesAnApplicationBack)
{
    std::map<std::string, std::int64_t> aids;
    server.world.transaction([&] {
        Player &anna = *server.world.rolesOf("anna").front();
        anna.state<saved::Membership>().set_courted(true); // nobody else invites her
        // The sign also names the account that founds the alliance. Both alliances are called
        // Flowers, so a row can be told apart by its sign alone.
        for (const char *sign : {"TUL", "ROS"}) {
            tutorial::AllianceInfoPB record;
            record.set_name("Flowers");
            record.set_sign(sign);
            record.set_isautojoin(0);
            aids[sign] = foundAlliance(*server.world.rolesOf(sign).front(), record);
            changeAlliance(server.world, aids[sign]).add_invited(anna.id);
        }
    });
    // Returns a copy, so each wait has to call it again to see a change.
    const auto alliance = [&](const char *sign) { return *findAlliance(server.world, aids[sign]); };
    const auto applies = [&] { return std::ranges::count(alliance("TUL").applicants(), me().id) == 1; };
    sitDown("anna");
    open(AllianceCreatePage);
    ASSERT_TRUE(sees("benefits"));
    back();
    press("@alliance_invite");
    ASSERT_TRUE(reads("(ROS)Flowers"));
    press("btn_refuse", rowOf("(ROS)Flowers", "btn_refuse"));
    EXPECT_TRUE(waitUntil([&] { return alliance("ROS").invited().empty() && !labelWith("(ROS)Flowers"); }));
    EXPECT_EQ(alliance("TUL").invited_size(), 1);

    press("@alliance_join");
    ASSERT_TRUE(reads("(TUL)Flowers"));
    press("btn_join", rowOf("(TUL)Flowers", "btn_join"));
    press("@btn_title_sure");
    EXPECT_TRUE(applies());
    press("@alliance_invite");
    press("btn_revoke");
    EXPECT_TRUE(waitUntil([&] { return !applies() && !shows("btn_revoke"); }));
}

TEST_F(MemberWalk, WishesForTheAlliancesGoodsAndSharesHisGold)
{
    server.world.transaction(
        [&] { appoint(*server.world.rolesOf("veteran").front(), AORG_APOS_MEMBER, opType_DownLv, 0); });
    sitDown("veteran", {{Red_Count, 1}});
    open(AllianceShopListPage);
    press("@items_menu");
    // The second item of the list, to match index 1 of the star pressed below.
    const int chosen = AllianceLT::GetAllianceFundShopItemList(1).at(1);
    const auto isStarred = [&] {
        const auto &marks = commonsOf(me()).shop().favesmarklist();
        const auto mark = std::ranges::find(marks, chosen, &tutorial::ShopFavoritePB::shopid);
        return mark != marks.end() && std::ranges::count(mark->playerlist(), me().id) == 1;
    };
    // The same star is pressed twice: the first press adds the player to the mark, the second
    // takes him out again.
    for (const bool starred : {true, false}) {
        press("check_star", 1);
        EXPECT_TRUE(waitUntil([&] { return isStarred() == starred; }));
    }

    const auto announced = [&] {
        const auto &lines = std::as_const(server.world).state<saved::Chat>().lines();
        return std::ranges::count(lines, me().id, &saved::Chat::Line::playerid);
    };
    // Counted from the lines already in the chat, so the first packet must make it one more and
    // the repeated one two more.
    const auto before = announced();
    make<RedPacketLayer>()->open();
    press("btn_send");
    ASSERT_TRUE(waitUntil([&] { return announced() == before + 1; }));
    open(RedAndHomerPage);
    press("@red_send_recode");
    press("btn_again");
    EXPECT_TRUE(waitUntil([&] { return announced() == before + 2; }));

    server.world.transaction([&] { // he has donated too often today
        auto &donor = me().state<saved::Donor>();
        donor.set_cooldownend(server.world.now() + 5 * ONE_HOUR_SEC);
        donor.set_blocked(true);
    });
    // The block was written straight into the world, so the client learns of it by asking for the
    // list; the upgrade page is opened once it has.
    allianceExtMgr().sendAllianceTechList();
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().getAllianceDonateIsMaxTime(); }));
    popToMain();
    make<AllianceTechUpGrade>(allianceExtMgr().getAllianceTechList().front())->open();
    press("btn_donate_1");
    press("@btn_title_sure");
    EXPECT_TRUE(waitUntil([&] { return !std::as_const(me()).state<saved::Donor>().has_cooldownend(); }));
}
