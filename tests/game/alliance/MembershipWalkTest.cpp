/*
 * Walks through membership from login to farewell, with the whole game running against a local
 * server in the same process. The player's side goes through taps and text on the screen, while a
 * test may also reach into server.world to check a record or change it in a transaction. Replies
 * take game time, so steps wait with reads, sees or waitUntil before they go on. MembershipWalk
 * gathers the steps common to these walks, above all the way to the page for players without an
 * alliance.
 */
#include "engine/tree/Stage.h"
#include "engine/widget/TextField.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/pickers.h"
#include "game/screens/map/CitiesLayer.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/AllianceBadge.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "support/GameWalk.h"
#include <string>

namespace
{
struct MembershipWalk : GameWalk {
    // Ends on the page for players without an alliance, its banner already closed by back(), since
    // the search and the tabs are used from here on. Helpers with ASSERT_TRUE have to return void.
    void lookForAnAlliance()
    {
        startAs("anna");
        enterGame();
        ASSERT_TRUE(sees("btn_alliance"));
        advance(2);
        tap("btn_alliance");
        ASSERT_TRUE(sees("benefits"));
        back();
    }
    // Does not clear the box: typing goes on behind what is there. The founding test relies on it,
    // where "Lionheart" and then "s" become "Lionhearts".
    void type(const char *box, const std::string &words)
    {
        tap(box);
        node<TextField>(box).type(words);
        node<TextField>(box).close();
    }
    // Waits for the words and then a further second, because a window that has just opened does
    // not take a tap at once.
    void choose(const std::string &words)
    {
        ASSERT_TRUE(reads(words));
        advance(1);
        tapText(words);
    }
    // Reads what the phone already knows and sends no request. Zero stands both for no alliance
    // and for a record that has yet to arrive, so waiting for a positive count means waiting for
    // the record too.
    int headCount() const
    {
        const AllianceInfo *own =
            allianceBaseMgr().GetAllianceInfoByAIDNoSend(allianceBaseMgr().GetAllianceID());
        return own ? own->headCount : 0;
    }
};
}

TEST_F(MembershipWalk, FoundsAnAllianceAcceptsAnApplicantAndDissolvesIt)
{
    lookForAnAlliance();
    choose(i18n("alliance_create"));
    // This name belongs to an alliance the server already has, the one that invites Anna in the
    // next test. The single letter added below makes it free.
    type("edit_name", "Lionheart");
    ASSERT_TRUE(reads(i18n("alliance_name_repeat")));
    type("edit_name", "s");
    type("edit_sign", "ROS");
    // The button comes on after the server has answered for both name and tag, so this cannot be
    // checked at once.
    ASSERT_TRUE(waitUntil([&] { return enabled("btn_create"); }));
    node<BadgePicker>("badge_picker").show(1003, 2005);
    drag("language", {0, 300});
    advance(1);
    tap("btn_create");
    ASSERT_TRUE(reads("(ROS)Lionhearts"));
    // Looks at the server's own record rather than the screen: the two numbers shown in the picker
    // must have been stored, 1003 as the bottom and 2005 as the top.
    const auto founded = allianceRecord(server.world, allianceBaseMgr().GetAllianceID());
    EXPECT_EQ(std::pair(founded.bottomurl(), founded.topurl()), std::pair(1003, 2005));
    // One layer means that the alliance's page has taken the place of the earlier one and does not
    // lie on top of it.
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 1);
    back(); // the congratulation

    server.makeTrouble("skip", 30);
    choose(i18n("alliance_application"));
    choose(i18n("alliance_application"));
    choose(i18n("btn_title_agree"));
    ASSERT_TRUE(waitUntil([&] { return headCount() == 2; }));

    pushPage(AllianceDismissPage);
    tap("btn_end");
    choose(i18n("btn_title_sure"));
    EXPECT_TRUE(waitUntil([] { return !allianceBaseMgr().GetAllianceID(); }));
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 0);
}

TEST_F(MembershipWalk, AcceptsAnInvitationWritesOnTheBoardAndIsRemoved)
{
    lookForAnAlliance();
    choose(i18n("alliance_invite"));
    ASSERT_TRUE(reads("(LIO)Lionheart"));
    // Searches inside the list, so that a button of the same name elsewhere on the screen is not
    // hit.
    tapAt(node<Node>("list").find("btn_agree")->worldBox().center());
    ASSERT_TRUE(waitUntil([&] { return headCount() > 0; }));

    choose(i18n("alliance_discuss"));
    choose(i18n("alliance_review"));
    ASSERT_TRUE(sees("edit_comment"));
    type("edit_comment", "Glad to be here");
    choose(i18n("alliance_discuss_review"));
    ASSERT_TRUE(waitUntil([&] { return !shows("edit_comment"); }));
    EXPECT_TRUE(reads("Glad to be here"));

    // The removal is done on the server, with no tap by the player. The phone has to learn of it
    // from the notice, and confirming that must close all pages of the alliance.
    server.world.transaction([&] { leaveAlliance(*server.world.rolesOf("anna")[0], opType_BeOut, 0); });
    ASSERT_TRUE(reads(i18n("alliance_beremove_notify")));
    choose(i18n("btn_title_sure"));
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 0);
    EXPECT_TRUE(waitUntil([] { return !allianceBaseMgr().GetAllianceID(); }));
}

TEST_F(MembershipWalk, ReadsThatTheAllianceWasDissolvedWhileTheLineWasDown)
{
    startAs("veteran");
    enterGame();
    Player &veteran = *server.world.find(global().playerid);
    pushPage(AllianceHomePage);
    ASSERT_TRUE(reads("(LIO)Lionheart"));
    server.dropLines();
    server.world.transaction([&] {
        // With the line cut and this pointer cleared, the departure cannot be reported as it
        // happens. The notice expected below has to come from what the phone learns after it is
        // connected again.
        veteran.toPhone = nullptr;
        // Taken before the loop, as the veteran is a member himself and has left by its end. The
        // record is erased last, once nobody belongs to it.
        const std::int64_t aid = allianceOf(veteran);
        for (Player *member : membersOf(server.world, aid))
            leaveAlliance(*member, opType_Dismiss_Alliance, 0);
        server.world.state<saved::Alliances>().mutable_byid()->erase(aid);
    });
    EXPECT_TRUE(reads(i18n("alliance_bedismiss_notify")));
    advance(1);
    back();
    advance(1);
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 0);
}

TEST_F(MembershipWalk, ComesToTheAllianceThatLetHimInWhileTheLineWasDown)
{
    startAs("anna");
    enterGame();
    advance(2);
    tap("btn_alliance");
    ASSERT_TRUE(sees("benefits"));
    server.dropLines();
    server.world.transaction([&] {
        Player &anna = *server.world.rolesOf("anna")[0];
        anna.toPhone = nullptr;
        tutorial::AllianceInfoPB roses;
        roses.set_name("Roses");
        roses.set_sign("ROS");
        // Ben founds the alliance and Anna enters it in one transaction, while her phone hears
        // nothing. Connected again, the page must turn into that of the Roses, and the banner must
        // vanish although nobody closed it.
        enterAlliance(anna, foundAlliance(*server.world.rolesOf("ben")[0], roses));
    });
    EXPECT_TRUE(reads("(ROS)Roses"));
    EXPECT_FALSE(shows("benefits"));
}

TEST_F(MembershipWalk, TheOwnCityFliesTheFlagOfItsAlliance)
{
    Player &anna = *server.world.rolesOf("anna")[0];
    startAs("anna");
    enterGame();
    gNavigationController()->gotoWorldMapPos();
    // Goes through the scene for a badge that hangs on the city layer of Anna's own city, so flags
    // of other cities do not count. Without such a badge the result is 0.
    const auto ownFlag = [&] {
        int flag = 0;
        stage().scene()->forEach([&](Node &part) {
            const auto *badge = dynamic_cast<AllianceBadge *>(&part);
            const auto *city = badge ? dynamic_cast<CitiesLayer *>(badge->parent()) : nullptr;
            if (city && city->data()->playerID == anna.id)
                flag = badge->flagID();
        });
        return flag;
    };
    // Her name has to be on the map first; otherwise 0 could simply mean that the city is not
    // drawn yet.
    ASSERT_TRUE(reads("anna"));
    EXPECT_EQ(ownFlag(), 0);
    tutorial::AllianceInfoPB record;
    record.set_bottomurl(1006);
    server.world.transaction([&] { foundAlliance(anna, record); });
    EXPECT_TRUE(waitUntil([&] { return ownFlag() == 1006; }));
    advance(3);
}

// Also of one who never logs in, as most whom the map shows.
TEST_F(MembershipWalk, EachButtonOfANeighboursProfileLeadsSomewhere)
{
    startAs("anna");
    enterGame();
    const World &world = server.world;
    const MapPoint home = homePoint(), reach{9, 9};
    // Searches the square from nine points below home to nine above it on both axes. at(0) throws
    // if no settler lives there, instead of going on with a bad id.
    const std::int64_t settler = Kingdom::settlers(world, home - reach, home + reach).at(0).id;
    pushPage(PlayerInfoPage, PlayerNo(settler));
    ASSERT_TRUE(waitUntil([=] { return otherMgr().GetPlayerData(settler) != nullptr; }));
    for (const char *button : {"btn_hero", "btn_chat", "btn_review", "btn_achieve"}) {
        // A button that is off leads nowhere by intent, so only those that can be tapped are
        // tried.
        if (!enabled(button))
            continue;
        tap(button);
        // Two layers are the profile and the page just opened. The way back at the end of the
        // round matters as well, since the next button is looked for on the profile.
        ASSERT_TRUE(waitUntil([] {
            return gNavigationController()->GetLayerLength() == 2 && global().btnStatus;
        })) << button;
        advance(1);
        EXPECT_EQ(labelWith(i18n("tip_error_title")), nullptr) << button;
        EXPECT_FALSE(shows("btn_add")) << "a present would be lost";
        back();
        advance(1);
    }
}
