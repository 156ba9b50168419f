/*
 * Plays the war for the throne through the game's own screens, with a local server answering. The
 * fixture moves two cities, founds an alliance and enters the game as Anna. The tests then chain
 * small steps: visit opens a place on the map, press and pressText use what has opened, and march
 * sends an army and closes the account of its victory. Results are read on two sides: record and
 * the managers tell what the game has learnt, while anna, ben and server.world are the server's
 * own state. Long stretches of the war are jumped over with server.world.skip, and short waits for
 * the screens use advance.
 */
#include "engine/widget/TextField.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/map/MapLayer.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/throne/war.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <string>
#include <string_view>

namespace
{
// Anna leads an alliance and lives near the throne; Ben is her neighbour.
struct ThroneWalk : GameWalk {
    // Both the place given to Ben's city and the coordinates typed in goTo, so the two cannot
    // drift apart.
    static constexpr MapPoint BensCity{334, 344};

    ThroneWalk()
    {
        // The server's records are changed before startAs and enterGame, so the game finds the
        // cities and the alliance in place when it comes in.
        write(*anna.city().mutable_mapblock()->mutable_posinfo(), MapPoint(334, 350));
        write(*ben.city().mutable_mapblock()->mutable_posinfo(), BensCity);
        tutorial::AllianceInfoPB alliance;
        alliance.set_name("Dawn");
        foundAlliance(anna, alliance);
        startAs("anna");
        enterGame();
        advance(2);
        tap("btn_home");
        // EXPECT, since an ASSERT returns from its function in a way that a constructor does not
        // allow. A miss is reported and the test goes on.
        EXPECT_TRUE(sees("btn_fine"));
        advance(2);
    }
    // Hands the request straight to the server's web side and drops the answer, so a caller must
    // wait until the game has heard of the change.
    void trouble(const char *name, std::int64_t value)
    {
        webSide.answer({.path = "/trouble", .query = {{name, std::to_string(value)}}});
    }
    // With a handful of guards everywhere, as if others had fought them.
    void beginWar()
    {
        trouble("war", 1);
        // Here as in the other helpers, a failed ASSERT leaves the helper but not the test that
        // called it.
        ASSERT_TRUE(waitUntil([] { return record(Throne).status == 1; }));
        // Changes the counts of kinds already listed and adds none, so the sites must have their
        // guards by now.
        for (auto &[id, site] : *server.world.state<saved::ThroneWar>().mutable_sites())
            for (auto &[kind, count] : *site.mutable_guards())
                count = 5;
    }
    // What the game's map knows of a site, not what the server knows. It is a copy, so a wait has
    // to call it anew on each try. Both pointers are followed unchecked: the map must already hold
    // the site.
    static ThroneRecord record(int id) { return *worldMapMgr().GetPointData(placeOfSite(id))->throneData; }

    // Once no answer is awaited and what has opened stands still.
    void press(std::string_view name)
    {
        ASSERT_TRUE(sees(name)) << name;
        ASSERT_TRUE(waitUntil([] { return global().btnStatus; }));
        advance(0.8);
        tap(name);
        advance(0.1);
    }
    // Finds its target by the translated words instead of a node's name. Unlike press, it does not
    // wait for btnStatus.
    void pressText(const char *key)
    {
        ASSERT_TRUE(reads(i18n(key))) << key;
        advance(0.8);
        tapText(i18n(key));
    }
    void pressFirstTitle()
    {
        ASSERT_TRUE(sees("panel_levy"));
        advance(0.8);
        // The button is looked up inside cell 0, because its name alone would not tell which row
        // is meant.
        tapAt(node<TableViewController>("list").getCellAtIndex(0)->find("btn_action")->worldBox().center());
    }
    void goBack()
    {
        advance(0.8);
        back();
        advance(0.5);
    }
    void tapMiddle()
    {
        advance(1);
        // Hits the right tile only when the map has just been centred on it, as visit and goTo do
        // first.
        tapAt(node("map").size().center());
    }
    void visit(int id)
    {
        node<MapLayer>("map").jumpToTilePos(placeOfSite(id));
        tapMiddle();
    }
    // In the window that asks for a place.
    void goTo(MapPoint city)
    {
        ASSERT_TRUE(sees("input_x"));
        node<TextField>("input_x").setText(std::to_string(city.x));
        node<TextField>("input_y").setText(std::to_string(city.y));
        press("btn_sure");
        tapMiddle();
    }
    // The march that the open popup offers, until its victory is told.
    void march()
    {
        press("btn_attack");
        press("btn_march");
        // Exactly one march may be on its way to battle. arrive takes the first in the list, so a
        // march left over from before would be hurried along in its place.
        ASSERT_TRUE(waitUntil([] {
            return std::ranges::count(worldMapMgr().GetArmyList(), BattleQueue_Battle, &MarchRecord::cate) ==
                   1;
        }));
        arrive();
        closeVictory();
    }
    void closeVictory()
    {
        ASSERT_TRUE(sees("scroll_loot"));
        advance(2);
        // A bare point near the edge, not a named button.
        tapAt({320, 20});
        advance(1);
    }
    // Opens, fills and closes the field as a player would, where goTo merely sets the text. The
    // words are handed in by a button known by its number in the bottom bar.
    void post(std::string_view field, const char *words)
    {
        ASSERT_TRUE(sees(field));
        advance(0.8);
        TextField &input = node<TextField>(field);
        input.open();
        input.type(words);
        input.close();
        tapAt(node<CommonBottomLayer>("bottom").button(1).worldBox().center());
    }
    // Skips one more than what remains, so that the march is surely due: with 40 left it skips 41.
    // The list must not be empty.
    void arrive() { server.world.skip(double(worldMapMgr().GetArmyList().at(0).timeInfo->remaining() + 1)); }

    // Set before the constructor's body runs, which already writes through them. Each account
    // needs at least one role.
    Player &anna = *server.world.rolesOf("anna")[0], &ben = *server.world.rolesOf("ben")[0];
};
}

TEST_F(ThroneWalk, FightsTheWarFromItsStartToATitleConferred)
{
    ASSERT_TRUE(waitUntil([] { return throneWarMgr().getThroneCountdown(); }));
    beginWar();

    // A camp is scouted and beaten.
    visit(NorthGuardian);
    press("btn_detect");
    press("btn_sure");
    ASSERT_TRUE(reads(i18n("title_troop_detail")));
    goBack();
    // Going back from the scouts' report uncovers the camp's popup, whose btn_attack march needs.
    march();
    ASSERT_TRUE(waitUntil([] { return record(NorthGuardian).status == 1; }));
    // The army does not stay at a beaten camp. It has to be brought home and gone from the list
    // before the next march is counted.
    ASSERT_TRUE(waitUntil([] { return worldMapMgr().GetArmyList().at(0).isReturning(); }));
    arrive();
    ASSERT_TRUE(waitUntil([] { return worldMapMgr().GetArmyList().empty(); }));

    // A barracks is scouted and taken.
    visit(EastBarrack);
    press("btn_main");
    pressText("btn_title_detect");
    press("btn_sure");
    ASSERT_TRUE(reads(i18n("starField_npc")));
    goBack();
    march();
    // Unlike the camp, the barracks is held: Anna becomes its occupant and her army stays.
    ASSERT_TRUE(waitUntil([&] { return record(EastBarrack).occupantKingID == anna.id; }));

    // When the guardians have marched for the last time, its garrison moves on to the throne.
    server.world.skip(double(record(Throne).warTimeInfo->remaining() - 1500));
    visit(Throne);
    march();
    ASSERT_TRUE(waitUntil([&] { return record(Throne).occupantKingID == anna.id; }));
    // The barracks stands empty because the same troops now hold the throne.
    EXPECT_EQ(record(EastBarrack).occupant, 0);
    visit(Throne);
    press("btn_main");
    ASSERT_TRUE(sees("btn_recall"));
    // Of the 1500 left to the war at most 1200 remain after this, so the later skip of 1500 is
    // sure to pass its end.
    server.world.skip(300);
    ASSERT_TRUE(waitUntil([&] { return text("lab_honor") == "20"; }));
    EXPECT_TRUE(sees("btn_recall"));

    // The war ends while she watches.
    server.world.skip(1500);
    ASSERT_TRUE(waitUntil([] { return throneWarMgr().isKing() && buffMgr().GetKingBuffList(); }));
    EXPECT_TRUE(reads(i18n("empty_tip"))) << "all armies go home";
    EXPECT_EQ(text("lab_end"), "00:00:00");
    goBack();
    EXPECT_EQ(buffMgr().GetKingBuffList()->bonuses.front().second, ThroneWarMgr::King);
    ASSERT_TRUE(sees("btn_edit"));
    press("btn_main");
    pressText("goto_set_flag");
    press("btn_use");
    // No flag is picked on the way, so 700 is the one that btn_use takes when the window has just
    // opened.
    ASSERT_TRUE(waitUntil([] { return record(Throne).flagID == 700; }));
    goBack();

    // She goes to Ben's city, and gives him a title there.
    pressFirstTitle();
    goTo(BensCity);
    // The list of titles is used twice: the first tap led to the window that asks for a place, and
    // this button brings the list up again for the city found there.
    press("btn_reward");
    pressFirstTitle();
    constexpr int Marshal = 901;
    ASSERT_TRUE(waitUntil([&] { return throneWarMgr().getTitleWithPlayId(ben.id) == Marshal; }));
    // The same title is checked in three places: the game's manager, Ben's bonus on the server,
    // and the sign on the map.
    EXPECT_EQ(ben.bonus(PropertyAdditionID::ThroneWarTitleBuff), Marshal);
    goBack();
    EXPECT_TRUE(sees("sign_901"));
}

TEST_F(ThroneWalk, SeesTheGuardiansComeAndReadsOfTheirDefeat)
{
    beginWar();
    visit(Throne);
    march();
    // With the other three camps unmanned only the eastern one can send guardians, so the single
    // attacker awaited below is its own.
    for (const int camp : {WestGuardian, SouthGuardian, NorthGuardian})
        changeSite(server.world, camp).set_manned(false);

    // The camp's timer is read from the server, and 30 are added to get past its end.
    server.world.skip(
        double(server.world.timeInfo(siteOf(server.world, EastGuardian).timeid()).remaining() + 30));
    EXPECT_TRUE(
        waitUntil([] { return worldMapMgr().GetPointData(placeOfSite(Throne))->atkList.size() == 1; }));
    server.world.skip(60);
    // A defence won is told in the same window as an attack, so the helper for marches serves here
    // too.
    closeVictory();
    EXPECT_EQ(record(Throne).occupantKingID, anna.id);

    press("btn_mail");
    pressText("battleReport");
    press("Panel_1326"); // the latest
    ASSERT_TRUE(sees("lab_tittle_army"));
    EXPECT_TRUE(reads(i18n("starField_npc")));
}

TEST_F(ThroneWalk, AKingPutsUpANoticeWritesToAllAndLevies)
{
    // Makes Anna king without a war, so these steps do not depend on any battle.
    trouble("crown", anna.id);
    ASSERT_TRUE(waitUntil([] { return throneWarMgr().isKing(); }));
    visit(Throne);
    press("btn_edit");
    post("edit_comment", "Peace to all");
    // The button is in sight again only once the window for writing has closed.
    ASSERT_TRUE(sees("btn_edit"));
    EXPECT_EQ(text("lab_notice"), "Peace to all");

    pressText("StrField_btn_rowns");
    ASSERT_TRUE(reads(i18n("may_get")));
    EXPECT_FALSE(throneWarMgr().getDeathTroopList().empty());
    goBack();

    // The label carries the number of messages left, so it is no plain key for pressText. One
    // message takes it from 10 to 9.
    tapText(i18n("StrField_btn_Tell_World") + "(10)");
    post("edit_text", "Hear ye!");
    pressText("btn_title_sure");
    EXPECT_TRUE(reads(i18n("StrField_btn_Tell_World") + "(9)"));
    // Read from Ben's mailbox on the server: the message must have reached another player, not
    // just left the screen.
    EXPECT_EQ(std::as_const(ben).state<saved::MailBox>().mails().rbegin()->content(), "Hear ye!");

    press("btn_main");
    pressText("goto_levy");
    goTo(BensCity);
    press("btn_levy");
    pressText("btn_title_sure");
    EXPECT_TRUE(waitUntil([] { return throneWarMgr().getThroneTaxCount() == 4; }));
    EXPECT_EQ(std::as_const(ben).state<saved::MailBox>().mails().rbegin()->messagetype(),
              int(MAIL_THRONE_TAX));
}
