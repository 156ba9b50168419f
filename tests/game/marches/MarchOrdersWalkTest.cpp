/*
 * Gives orders for marches from the pages where a player finds them and checks them on the server:
 * scouting, attack, rally, moving the city and help for allies. Each test sits down as a prepared
 * player, adds what it needs in the server's world, presses buttons and waits until the army, mail
 * or saved state is there. Orders cross between phone and server, so results are awaited and not
 * read at once. Rows are chosen by index, and the expected target is taken from the same list and
 * index.
 */
#include "engine/widget/Slider.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/battle.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/MarketLogic.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/rules/city/Shipment.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/marches/marchesPages.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/armies.h"
#include "localserver/marches/marches.pb.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/warrior.h"
#include "localserver/troops/troops.h"
#include "proto/InvestigatePB.pb.h"
#include "proto/MailPB.pb.h"
#include "support/Sitting.h"
#include <algorithm>
#include <vector>

namespace
{
struct MarchOrdersWalk : Sitting {
    const World &world() { return server.world; }
    // Brings the tile to the middle of the map and taps it, so that its buttons can be pressed
    // next.
    void lookAt(MapPoint tile)
    {
        jumpToTile(tile);
        advance(2);
        const Vec2 middle = node("map").size().center();
        ASSERT_TRUE(waitUntil([&] { // whoever marches past takes the tap
            return std::ranges::none_of(all("army"),
                                        [&](const Node *army) { return army->worldBox().contains(middle); });
        }));
        tapAt(middle);
    }
    std::vector<tutorial::Mail> mails(MessageType kind)
    {
        std::vector<tutorial::Mail> found;
        for (const tutorial::Mail &mail : me().state<saved::MailBox>().mails())
            if (mail.messagetype() == int(kind))
                found.push_back(mail);
        return found;
    }
};
}

TEST_F(MarchOrdersWalk, ScoutRallyAndAttackTheChosenCity)
{
    sitDown("veteran", {{RallyBanner, 50}, {SILVER, 100'000}});
    pass(ONE_DAY_SEC);                                                        // his army is home
    server.world.transaction([&] { gainTroops(me(), {{Militia, 50'000}}); }); // for two armies
    // Older reports may lie in the box, so the test waits for one more than there were.
    const std::size_t reports = mails(MAIL_INVESTIGATE).size();
    pushPage(FindMonsterPage);
    press("@find_cities");
    ASSERT_TRUE(waitUntil([] { return mapSearchMgr().getMapCityList().size() > 1; }));
    // The second card belongs to entry 1 of the list. Taking another than the first shows that the
    // page heeds the choice.
    press("panel_card", 1);
    const MapPoint city = mapSearchMgr().getMapCityList()[1].tile->point;
    press("btn_detect");
    press("btn_sure");
    ASSERT_TRUE(waitUntil([&] { return mails(MAIL_INVESTIGATE).size() == reports + 1; }));
    EXPECT_EQ(MapPoint(mails(MAIL_INVESTIGATE).back().investigate().point()), city);
    press("@btn_title_sure");

    // The attack has to end this protection, which is why it is given just before and looked for
    // just after.
    server.world.transaction([&] { // as every newcomer has it
        startBuff(me(), {{PropertyAdditionID::WarFreeBuff, 1}, {PropertyAdditionID::NewPlayer, 1}},
                  ONE_DAY_SEC);
    });
    lookAt(city);
    press("btn_attack");
    press("@btn_title_sure");
    press("btn_march");
    // The attacker is his only army, since the earlier one came home during the day that has
    // passed.
    ASSERT_TRUE(waitUntil([&] { return armiesOf(me()).size() == 1; }));
    EXPECT_EQ(MapPoint(armiesOf(me())[0].target()), city);
    EXPECT_FALSE(enjoys(me(), PropertyAdditionID::WarFreeBuff));

    lookAt(city);
    press("btn_assembly");
    press("panel_time_2");
    press("btn_setup");
    press("btn_march");
    ASSERT_TRUE(waitUntil([&] { return rallyLedBy(me()).has_value(); }));
    const Rally rally = *rallyLedBy(me());
    EXPECT_EQ(MapPoint(rally.target()), city);
    // The names of the panels count from 1 and RallyTimes from 0, so panel_time_2 is entry 1. The
    // 5 seconds allow for the time that the steps take.
    EXPECT_NEAR(double(world().timeInfo(rally.timeid()).remaining()), RallyTimes[1], 5);
    // The rally's first army must have marched with troops and with a hero, whose id is then not
    // 0.
    EXPECT_GT(healthyTroops(armiesOf(world(), rally).at(0)), 0);
    EXPECT_NE(armiesOf(world(), rally).at(0).hero().objectid(), 0);
    lookAt(city);
    press("btn_assembly");
    EXPECT_TRUE(reads(i18n("tip_errdefine_89013"))) << "one at a time";
    press("btn_left");

    // Read before the slot is bought, so that the test sees a gain of one whatever the number was.
    const int slots = rallySlots(me());
    openBuildingLayerByObjID(Build_Cate::Build_WarHalls);
    press("btn_detail");
    press("@alliance_open_help_slot");
    press("btn_open");
    EXPECT_TRUE(waitUntil([&] { return rallySlots(me()) == slots + 1; }));

    std::vector<std::int64_t> enemies{world().find(me().id + 1)->id, world().find(me().id + 2)->id};
    server.world.transaction([&] {
        for (const std::int64_t enemy : enemies)
            addEnemy(me(), enemy);
    });
    pushPage(CollectPage);
    press("@tower_enemy");
    // The page may list them in another order than they were added. The button with index 1
    // removes the second of the page's list, so entry 0 of that same list must remain.
    enemies = collectSiteMgr().getEnemyList();
    press("btn_remove", 1);
    const auto &left = std::as_const(me()).state<saved::Warrior>().enemies();
    EXPECT_TRUE(waitUntil([&] { return left.size() == 1 && all("btn_remove").size() == 1; }));
    EXPECT_TRUE(left.contains(enemies[0]));
}

TEST_F(MarchOrdersWalk, LeaveTheListOfMonstersWhereHeHasScrolledItUntilHeSearchesAgain)
{
    sitDown("settled");
    pushPage(FindMonsterPage);
    ASSERT_TRUE(waitUntil([] { return mapSearchMgr().getMapMonsterList().size() > 8; }));
    advance(1);
    drag("list", {0, 400});
    advance(2);
    // The height of the first button tells where the list stands after the drag.
    const double first = all("btn_attack").front()->worldBox().y;
    // Takes the first monster out of the list, which must not scroll back because of it.
    mapSearchMgr().updateMapMonsterList(true, mapSearchMgr().getMapMonsterList().front().tile->point);
    advance(0.1);
    EXPECT_EQ(all("btn_attack").front()->worldBox().y, first) << "the nearest is beaten";

    // A new search is refused while the waiting time runs, so the button is pressed only
    // afterwards.
    ASSERT_TRUE(waitUntil([] { return mapSearchMgr().waitingTime() == 0; }, 30));
    press("btn_search");
    advance(1);
    const TableView &list = node<TableViewController>("list").tableView();
    // At its least offset the list is back at its start.
    EXPECT_EQ(list.offset().y, list.leastOffset().y);
}

TEST_F(MarchOrdersWalk, MoveTheCityToTheChosenPlace)
{
    sitDown("settled", {{SENIOR_PORTIAL, 1}});
    const MapPoint home = homeOf(world(), me().id);
    MapPoint place = home + MapPoint(4, 4);
    // Goes on along x until the tile is both free and of the empty kind, so the move can't fail
    // for want of room.
    while (!Kingdom::isFree(world(), place) || Kingdom::tileAt(world(), place).cate() != int(Block_Ldle))
        ++place.x;
    lookAt(place);
    press("btn_deliver");
    press("btn_transmit");
    // The server moves the city first, and the phone's own home follows when the news arrives.
    EXPECT_TRUE(waitUntil([&] { return homeOf(world(), me().id) == place; }));
    EXPECT_TRUE(waitUntil([&] { return homePoint() == place; }));
}

TEST_F(MarchOrdersWalk, BringGoodsAndCaptivesToTheChosenAlly)
{
    sitDown("veteran", {{SLAVE_COUNT, 100}});
    popToMain();
    openBuildingLayerByObjID(Build_Cate::Build_Market);
    press("check_2");
    press("btn_need");
    ASSERT_TRUE(waitUntil([&] { return me().state<saved::Pleas>().resources_size() == 1; }));
    // The plea for FOOD, chosen by check_2, must be saved before the page turns to helping others.
    EXPECT_EQ(me().state<saved::Pleas>().resources(0), FOOD);

    // Index 1 of the partners is the row whose btn_help is pressed next.
    const std::int64_t ally = MarketLogic::GetPartners().at(1).playerID;
    press("btn_help", 1);
    for (const char *row : {"row_3", "row_5"})
        node(row).part<Slider>("slider").slideTo(20);
    press("@help");
    // One army is already out, so the merchants are the second, at index 1.
    ASSERT_TRUE(waitUntil([&] { return armiesOf(me()).size() == 2; }));
    const Army merchants = armiesOf(me()).at(1);
    EXPECT_EQ(MapPoint(merchants.target()), homeOf(world(), ally));
    EXPECT_EQ(merchants.load().size(), 2u);
    // Rows count from 1 and Resources from 0: row_3 is entry 2 and row_5 is entry 4. Just these
    // two sliders were moved, so the load has two kinds.
    EXPECT_TRUE(merchants.load().contains(Shipment::Resources[2]));
    EXPECT_TRUE(merchants.load().contains(Shipment::Resources[4]));

    pushPage(AllianceHelpPage, HelpFor::Slaves);
    ASSERT_TRUE(waitUntil([&] { return allianceExtMgr().getSlaveHelpNum() > 1; }));
    const Player &miner = *world().find(allianceExtMgr().AllianceSlaveHelpList().at(1));
    // Noted beforehand, because the help shows only as a growth in the ally's mine.
    const std::int64_t captives = miner.city().goldmine().accumulativeslave();
    press("btn_help", 1);
    press("btn_use");
    EXPECT_TRUE(waitUntil([&] { return miner.city().goldmine().accumulativeslave() > captives; }));
}
