/*
 * Plays marches through the real screens, from a tap on the map to the army's return, against a
 * server whose world the tests can read and wind forward. A step usually taps a node by name,
 * waits until the client's march list shows the new state, and compares it with what the server
 * holds. Travel is skipped on the server's side, so the client has to hear of an arrival before
 * the next check. What an arrival changes, such as loads, tiles or stores, is read before it.
 */
#include "engine/tree/Stage.h"
#include "engine/widget/TextField.h"
#include "game/core/constants/items.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/map/MapLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TabBar.h"
#include "localserver/marches/armies.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace
{
struct MarchesWalk : GameWalk {
    MarchesWalk()
    {
        startAs("anna");
        enterGame();
        advance(2);
        tap("btn_home");
        EXPECT_TRUE(sees("btn_fine"));
        advance(2);
    }
    // The server's own record of the player, to be compared with what the client shows. It needs
    // the player id that entering the game sets.
    Player &anna() { return *server.world.find(global().playerid); }
    // Waits for exactly one army with this task; armies with other tasks do not matter.
    bool armyIs(BattleQueue_Cate doing)
    {
        return waitUntil(
            [=] { return std::ranges::count(worldMapMgr().GetArmyList(), doing, &MarchRecord::cate) == 1; });
    }
    // Needs a march in the list and skips the first one's remaining time plus a second. Callers
    // wait for the next state afterwards, since the client has yet to hear of it.
    void arrive() { server.world.skip(double(worldMapMgr().GetArmyList().at(0).timeInfo->remaining() + 1)); }
    // Once no answer is awaited and what has opened stands still.
    void press(std::string_view name)
    {
        // A failed ASSERT leaves only this function, and it compiles only in one that returns
        // void.
        ASSERT_TRUE(sees(name)) << name;
        ASSERT_TRUE(waitUntil([] { return global().btnStatus; }));
        advance(0.8);
        tap(name);
    }
    // The best that the search finds, with the army that the page offers.
    void attackAMonster()
    {
        tap("btn_fine");
        ASSERT_TRUE(
            waitUntil([] { return global().btnStatus && !mapSearchMgr().getMapMonsterList().empty(); }));
        advance(1);
        std::vector<Vec2> ways; // to those that she may attack
        // Each offered monster has a btn_go, so the name alone would not say which one to tap.
        // Those with a visible lab_tip beside the button are passed over, and of the rest the one
        // with the greatest y is tapped.
        stage().scene()->forEach([&](Node &part) {
            if (part.name() == "btn_go" && !part.parent()->find<Node>("lab_tip")->isVisible())
                ways.push_back(part.worldBox().center());
        });
        ASSERT_FALSE(ways.empty());
        tapAt(std::ranges::max(ways, {}, &Vec2::y));
        press("btn_attack"); // on its card
        press("btn_march");
        ASSERT_TRUE(armyIs(BattleQueue_Battle));
    }
};
}

TEST_F(MarchesWalk, HuntsAMonsterAndBringsTheLootHome)
{
    // Counted while everybody is at home, for the comparison at the end.
    const std::int64_t troops = BattleLogic::GetArmyPeopleyCount(BattleLogic::GetCutCityIdleTroop());
    attackAMonster();
    const MarchRecord march = worldMapMgr().GetArmyList().at(0);
    EXPECT_TRUE(BattleLogic::GetCurCityIdleHeroList().empty());

    press("btn_army");
    press("btnSpeedUp");
    const std::int64_t before = march.timeInfo->remaining();
    ASSERT_TRUE(waitUntil([&] { return reads(i18n("items_lab_use")); }));
    advance(0.8); // what has opened takes no tap at once
    tapText(i18n("items_lab_use"));
    ASSERT_TRUE(waitUntil([&] { return anna().count(LightBoots) == 1; }));
    // The boots must take off at least a quarter: of 100 seconds at most 75 may be left, and one
    // more for rounding.
    EXPECT_TRUE(waitUntil(
        [&] { return worldMapMgr().GetArmyList().at(0).timeInfo->remaining() <= before * 3 / 4 + 1; }));

    arrive();
    ASSERT_TRUE(armyIs(BattleQueue_MonsterBack));
    EXPECT_EQ(worldMapMgr().GetPointData(march.target)->cate, Block_Ldle);
    // Copied from the server while the army still exists; its load and the stock at home must be
    // known before the second arrival mixes them.
    const Army army = *findArmy(server.world, march.armyInfo.armyID);
    ASSERT_FALSE(army.load().empty());
    const auto [resource, amount] = *army.load().begin();
    const std::int64_t stored = anna().count(resource);
    arrive();
    ASSERT_TRUE(waitUntil([] { return worldMapMgr().GetArmyList().empty(); }));
    EXPECT_GE(anna().count(resource), stored + amount - 50); // the troops eat
    EXPECT_TRUE(waitUntil([] { return BattleLogic::GetCurCityIdleHeroList().size() == 1; }));
    // The hunt may cost less than a tenth of the troops.
    EXPECT_GT(BattleLogic::GetArmyPeopleyCount(BattleLogic::GetCutCityIdleTroop()), troops * 9 / 10);
}

TEST_F(MarchesWalk, ReadsTheReportOfAHuntAndWatchesItsBattle)
{
    attackAMonster();
    const MarchRecord march = worldMapMgr().GetArmyList().at(0);
    // Tile and head count are read before the battle: afterwards the monster is off the map and
    // the army has its losses.
    const int monster = worldMapMgr().GetPointData(march.target)->blockID;
    const std::int64_t troops = march.peopleCount();
    arrive();
    ASSERT_TRUE(armyIs(BattleQueue_MonsterBack));
    const Army army = *findArmy(server.world, march.armyInfo.armyID);

    const auto mails = MailLogic::GetMailListBySort(MailSortType::BattleReport);
    ASSERT_EQ(mails.size(), 1);
    const BattleReportPtr report = mails.front()->battleResult();
    EXPECT_EQ(report->pos, march.target);
    EXPECT_EQ(report->blockID, monster);
    EXPECT_EQ(report->myArmyList().at(0).totalArmy.total, troops);
    EXPECT_EQ(report->myArmyList().at(0).totalArmy.survive, healthyTroops(army));
    // Whatever the army carries must stand in the report with the same amount.
    for (const auto &[resource, amount] : army.load())
        EXPECT_EQ(std::ranges::find(report->resourceList, resource, &ObjectCount::id)->count, amount);

    ASSERT_TRUE(reads(i18n("rival_text", {{"name", DescriptionLT::GetName(monster)}})))
        << "the victory's popup";
    // The popup has to be closed before the mail button can be reached.
    advance(2);
    back();
    advance(1);
    press("btn_mail");
    tapText(i18n("battleReport"));
    tapText(i18n("text_email_battle_win"));
    press("img_fight_report");
    ASSERT_TRUE(reads(i18n("word_Star_Fight")));
    press("btn_StarFight");
    // Time enough for the battle to play to its end, which the button shows by its changed text.
    advance(60);
    EXPECT_EQ(text("btn_StarFight"), i18n("word_Fight_Rest"));
}

TEST_F(MarchesWalk, GathersKeepsThePlaceAndCallsTheArmyHome)
{
    tap("btn_fine");
    press("btn_2");
    press("panel_card");
    press("btn_occupied");
    ASSERT_TRUE(sees("btn_march"));
    // What the page promises for the way and for the work, read before the march closes it.
    const std::string way = text("lab_time"), work = text("lab_value_4");
    // Uses the whole length of the current stage, which does not shrink as time passes, so it can
    // be compared with the promise as text.
    const auto takes = [] {
        return getTimeStringBySeconds(worldMapMgr().GetArmyList().at(0).timeInfo->interval);
    };
    press("btn_march");
    ASSERT_TRUE(armyIs(BattleQueue_Battle));
    EXPECT_EQ(takes(), way);
    const MapPoint field = worldMapMgr().GetArmyList().at(0).target;
    arrive();
    ASSERT_TRUE(armyIs(BattleQueue_GatherResource));
    EXPECT_EQ(takes(), work);
    // A minute of gathering, so that the army called back later has something to carry.
    server.world.skip(60);
    back();

    press("btn_search");
    node<TextField>("input_x").setText(std::to_string(field.x));
    node<TextField>("input_y").setText(std::to_string(field.y));
    press("btn_sure");
    advance(1);
    // With the field in the centre of the map, a tap on the centre opens it, here and again below.
    EXPECT_EQ(node<MapLayer>("map").centerTile(), field);
    tapAt(node("map").size().center());
    press("btn_mark");
    press("btn_sure");
    ASSERT_TRUE(waitUntil([] { return collectSiteMgr().getCollectList().size() == 1; }));
    // The same button that sent the army out calls it home now that it holds the field.
    tapAt(node("map").size().center());
    press("btn_occupied");
    ASSERT_TRUE(armyIs(BattleQueue_BackCity));
    EXPECT_FALSE(findArmy(server.world, worldMapMgr().GetArmyList().at(0).armyInfo.armyID)->load().empty());

    press("btn_collect");
    press("btn_remove");
    EXPECT_TRUE(waitUntil([&] { return reads(i18n("empty_tip_collect")); }));
}
