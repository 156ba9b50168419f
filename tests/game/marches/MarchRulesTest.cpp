/*
 * Checks march rules on the client's managers while the tests play the server's part: they hand
 * news over with say() or a SampleKingdom's tell(), and count or read the requests that go out.
 * The fixture gives player 5 a city at (100, 100), troops and an alliance; a test then changes
 * castle, buffs, tiles or clock and asks the same rule again. The managers keep what they heard
 * and a kingdom keeps what was put into it, so the order of the news is often the very thing under
 * test.
 */
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/chests.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/times.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/marches/cityPlace.h"
#include "game/model/marches/comingAttacks.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "proto/BuffPB.pb.h"
#include "proto/CollectSitePB.pb.h"
#include "support/CityTest.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace
{
constexpr std::int64_t Stranger = FirstSampleStranger;

struct MarchRules : CityTest {
    MarchRules()
    {
        // The tests put the same 5 on the player's own marches, fields and city. With another id
        // here those would count as somebody else's.
        playerMgr().SetPayerid(5);
        settle(10, {{Slingers, 100}, {Spearmen, 100}, {DragonGuards, 100}});
        giveSampleAlliance();
        worldMapMgr();
    }
    // May be called again within a test: the idle troops are then those of the last call, so a
    // kind left out is gone and settle(7, {}) leaves nobody at home.
    void settle(int castle, const ObjectCounts &troops)
    {
        tutorial::CityDataPB data = city({building(Kind::Build_Castle, 1, castle)});
        write(*data.mutable_mapblock()->mutable_posinfo(), Home);
        auto &idle = *data.add_troopdata();
        idle.set_state(int(TroopState::Troop_Idle));
        for (const auto &[kind, count] : troops) {
            auto &entry = *idle.add_troopdata();
            entry.set_troopid(int(kind));
            entry.set_lv(1);
            entry.set_count(count);
        }
        cityMgr().AddData(data);
    }
    void boost(int bonus, double share)
    {
        // Fetched before the message below is said, so that the manager is there to hear it.
        buffMgr();
        tutorial::BuffPropertyListPB list;
        auto &buff = *list.add_bufflist();
        buff.set_bufftype(int(BT_Personal));
        // The bonus runs out after 1000 seconds. KnowsWhoMarchesOnThePlayer relies on this lying
        // between the arrivals of two attacks, at 300 and 1500.
        buff.mutable_timeinfo()->set_remaining(1000);
        buff.add_addproperty()->set_addpropertyid(bonus);
        buff.mutable_addproperty(0)->set_value(share);
        say(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
    }

    static constexpr MapPoint Home{100, 100};
    SampleKingdom kingdom;
};
}

TEST_F(MarchRules, TakesItsTimeByDistanceAndBonus)
{
    const auto time = [](MapPoint way, BattleQueue_Cate kind = BattleQueue_Battle) {
        return BattleLogic::GetMoveTime({}, Home + way, kind);
    };
    kingdom.monster(Home + MapPoint(30, 0), Boar);
    kingdom.tell();
    // Ten seconds for each tile of straight distance, rounded up to whole tiles: (1, 1) is 1.41
    // tiles, counts as 2 and takes 20; (3, 4) is exactly 5 and takes 50. A way of no length still
    // takes one second.
    EXPECT_EQ(time({0, 0}), 1);
    EXPECT_EQ(time({1, 1}), 20);
    EXPECT_EQ(time({3, 4}), 50);
    EXPECT_EQ(time({30, 0}), 300);

    // With castle 7 the way to the boar falls from 300 to 120 seconds. It stays 300 for an
    // alliance's attack on the same tile and for a plain attack on (0, 30), where no monster was
    // told of.
    settle(7, {});
    EXPECT_EQ(time({30, 0}), 120) << "a young city's monsters are near";
    EXPECT_EQ(time({30, 0}, BattleQueue_AllianceBattle), 300);
    EXPECT_EQ(time({0, 30}), 300);

    // The bonus divides the time and is not taken off it: 50 / 1.25 = 40, where 50 * 0.75 would
    // give 37.5.
    boost(PropertyAdditionID::MarchSpeed, 0.25);
    EXPECT_EQ(time({3, 4}), 40);
    EXPECT_EQ(time({3, 4}, BattleQueue_Business), 50) << "merchants have a bonus of their own";
}

TEST_F(MarchRules, KnowsWhoMarchesOnThePlayer)
{
    constexpr MapPoint Away{110, 100}, Field{102, 102};
    constexpr std::int64_t Me = 5;
    const auto armies = [] {
        std::vector<std::int64_t> found;
        for (const MarchRecord &march : comingAttacks())
            found.push_back(march.armyInfo.armyID);
        return found;
    };
    kingdom.gathered(Field, SilverVein, Me, 9);
    // The last figure is the time left in seconds, the one before it the army's id. Only armies 1
    // to 3 are hostile; the others belong to allies or to the player and must not be listed.
    kingdom.march(BattleQueue_Battle, Away, Home, Stranger, 1, 1500);
    kingdom.march(BattleQueue_AllianceBattle, Away, Home, Stranger, 2, 300);
    kingdom.march(BattleQueue_Battle, Away, Field, Stranger, 3, 20);
    kingdom.march(BattleQueue_Help, Away, Home, FirstSampleAlly, 4);
    kingdom.march(BattleQueue_Battle, Away, Field, FirstSampleAlly, 7); // he will turn round
    kingdom.march(BattleQueue_BackCity, Away, Home, Me, 5);
    kingdom.march(BattleQueue_Battle, Home, Away, Me, 6);
    kingdom.tell();
    // Attacks on the city come first, the sooner before the later: army 2 with 300 seconds, then
    // army 1 with 1500. Army 3 is last although it has only 20 seconds left, since it goes for the
    // field.
    EXPECT_EQ(armies(), (std::vector<std::int64_t>{2, 1, 3})) << "the city counts more than a field";
    // The shield lasts 1000 seconds. Army 2 arrives at 300 and drops out, army 1 arrives at 1500
    // when the shield is over, and army 3 stays because the shield does not cover the field.
    boost(PropertyAdditionID::WarFreeBuff, 1);
    EXPECT_EQ(armies(), (std::vector<std::int64_t>{1, 3})) << "the second will find a shield";
    scheduler().setUnixTime(scheduler().unixTime() + 20);
    EXPECT_EQ(armies(), std::vector<std::int64_t>{1}) << "the third is there";
    // This kingdom tells of the home tile with no march towards it, and that is enough to drop
    // army 1, which has 1480 seconds to go.
    SampleKingdom later;
    later.at(Home);
    later.tell();
    EXPECT_TRUE(armies().empty()) << "the first has turned round";
}

TEST_F(MarchRules, RefusesWhatMayNotBeAttacked)
{
    constexpr MapPoint Far{600, 100}, Ally{105, 100}, Shielded{110, 100}, Open{115, 100}, Monster{101, 101},
        Field{102, 102}, Taken{103, 103}, Unknown{150, 150};
    kingdom.city(Ally, FirstSampleAlly, 10);
    kingdom.city(Shielded, Stranger, 10, true);
    kingdom.city(Open, Stranger + 1, 10);
    kingdom.monster(Monster, Boar);
    kingdom.field(Field, SilverVein);
    kingdom.gathered(Taken, SilverVein, Stranger, 9);
    kingdom.tell();

    using enum MarchRefusal;
    // One table serves both rounds. A target that is refused without a shield keeps its reason
    // under one, so distance, alliance and the other's protection go before the player's own
    // shield.
    const struct {
        MapPoint target;
        BattleQueue_Cate kind;
        MarchRefusal plain, underShield;
    } cases[] = {
        {Far, BattleQueue_Battle, TooFar, TooFar},
        {Far, BattleQueue_AllianceBattle, None, MyProtection},
        {Ally, BattleQueue_Battle, SameAlliance, SameAlliance},
        {Ally, BattleQueue_Help, None, None},
        {Unknown, BattleQueue_Help, None, MyProtection},
        {Shielded, BattleQueue_AllianceBattle, OtherProtection, OtherProtection},
        {Open, BattleQueue_Battle, None, MyProtection},
        {Monster, BattleQueue_AllianceBattle, None, None},
        {Field, BattleQueue_Battle, None, None},
        {Taken, BattleQueue_Battle, None, MyProtection},
    };
    // The reference points into the array, so its distance from the start is the row's index,
    // which a failure prints. A copy of the row would break that.
    for (const auto &march : cases)
        EXPECT_EQ(BattleLogic::CheckCanBattle(march.target, march.kind), march.plain) << &march - cases;
    // The player's own shield forbids marches on other players, on the field that a stranger
    // holds, and on tiles of which nothing is known, even if the march is meant as help. Monsters,
    // free fields and help to a known ally stay allowed.
    boost(PropertyAdditionID::WarFreeBuff, 1);
    for (const auto &march : cases)
        EXPECT_EQ(BattleLogic::CheckCanBattle(march.target, march.kind), march.underShield) << &march - cases;
}

TEST_F(MarchRules, OffersTheStrongestArmyOrTheLastOneWhole)
{
    // Filled from the strongest kind down: all 100 dragon guards, then 50 spearmen for the rest of
    // the 150.
    EXPECT_EQ(BattleLogic::GetMaxArmy(150), (ObjectCounts{{DragonGuards, 100}, {Spearmen, 50}}));
    EXPECT_EQ(BattleLogic::GetMaxArmy(100), (ObjectCounts{{DragonGuards, 100}}))
        << "no kind of which nobody goes";
    // Room for 500 but only 300 at home: everybody goes, and the rest of the room stays empty.
    EXPECT_EQ(BattleLogic::GetMaxArmy(500),
              (ObjectCounts{{DragonGuards, 100}, {Spearmen, 100}, {Slingers, 100}}));

    // These are 120 troops, and the last army is offered whole or not at all. Room for 120 just
    // takes it, while room for 119 brings back the strongest army instead of a trimmed copy.
    const ObjectCounts last{{Slingers, 100}, {Spearmen, 20}};
    BattleLogic::UpdateHistoryArmyList(last);
    EXPECT_EQ(BattleLogic::GetAutoArmy(120), last);
    EXPECT_EQ(BattleLogic::GetAutoArmy(119), BattleLogic::GetMaxArmy(119));
    // The second figure is the room there was. 120 troops in room for 121 were a free choice and
    // are worth remembering; 120 in room for 120 may only have been cut to fit, so the next update
    // leaves no army to offer again.
    BattleLogic::UpdateHistoryArmyList(last, 121);
    EXPECT_EQ(BattleLogic::GetAutoArmy(150), last) << "an ally had room for more";
    BattleLogic::UpdateHistoryArmyList(last, 120);
    EXPECT_EQ(BattleLogic::GetAutoArmy(150), BattleLogic::GetMaxArmy(150)) << "he had none";
    // Without dragon guards the 150 are made up of 100 spearmen and 50 slingers.
    settle(10, {{Slingers, 99}, {Spearmen, 100}});
    EXPECT_EQ(BattleLogic::GetAutoArmy(150), (ObjectCounts{{Spearmen, 100}, {Slingers, 50}}));
}

TEST_F(MarchRules, KnowsItsArmiesUntilTheyAreHome)
{
    armyMgr();
    hearArmy(4, {Corvin, 1});
    kingdom.city(Home, 5, 10);
    kingdom.gathered({104, 104}, WildFields, 5, 4);
    kingdom.tell();
    EXPECT_EQ(armyMgr().GetArmyData(4)->GetTroopList(),
              (std::vector<Troop>{{Spearmen, 1, 600, 40}, {Slingers, 1, 300, 0}}));
    // Spearmen stand for 600 and 40, slingers for 300 and 0. The first sum takes in the 40 and
    // gives 940, the second leaves it out and gives 900.
    const MarchRecord row = worldMapMgr().GetArmyList().at(0);
    EXPECT_EQ(std::pair(row.peopleCount(), row.peopleNoCount()), std::pair(940L, 900L));
    EXPECT_EQ(row.lastResource.id, FOOD);
    scheduler().advance(6);
    EXPECT_EQ(row.gatherData->gathered(), 1010);

    tutorial::ArmyInfoPB home;
    home.set_armyid(4);
    say(CMD_ARMY_MODULE, STC_BACK_CITY_ARMY, home);
    EXPECT_FALSE(armyMgr().GetArmyData(4));
    // The row was copied before the army came home and still reads 0 now: it keeps no count of its
    // own but follows the army's data.
    EXPECT_EQ(row.peopleCount(), 0);
}

TEST_F(MarchRules, RestsBetweenReinforcementsAndBetweenTransports)
{
    // Tells whether an order really went out, by comparing the number of requests before and
    // after.
    const auto reinforce = [this] {
        const int before = asked(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION);
        armyMgr().ReqToBattle(
            {.troop = {{Slingers, 5}, {Spearmen, 0}}, .cate = BattleQueue_Help, .playerID = 101});
        return asked(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION) > before;
    };
    ASSERT_TRUE(reinforce());
    auto order = request<tutorial::ArmyPB>(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION);
    // Slingers and spearmen were ordered, but a kind with a count of 0 is left out of the request,
    // as is the hero that was not named.
    EXPECT_EQ(order.troop_size(), 1);
    EXPECT_FALSE(order.has_heroid());
    order.set_err(Err_Once_Reinforce);
    say(CMD_ARMY_MODULE, STC_REQUEST_ARMY_EXPEDITION_BACK, order);
    EXPECT_EQ(messages.back(), i18n("have_reinforced_tip"));
    ASSERT_TRUE(reinforce()) << "a refusal starts no rest";
    // The same order without its error is the acceptance, and the rest is counted from here: still
    // refused at HelpIntervalTime - 1, allowed one second later.
    order.clear_err();
    say(CMD_ARMY_MODULE, STC_REQUEST_ARMY_EXPEDITION_BACK, order);
    scheduler().advance(HelpIntervalTime - 1);
    EXPECT_FALSE(reinforce());
    scheduler().advance(1);
    EXPECT_TRUE(reinforce());

    // Returns the total of requests so far, so an unchanged number means that the rest held the
    // transport back.
    const auto transport = [this] {
        armyMgr().ReqBusiness({1, 1}, 101, {{WOOD, 5}});
        return asked(CMD_ARMY_MODULE, CTS_REQUSET_ARMY_BUSINESS);
    };
    EXPECT_EQ(transport(), 1);
    say(CMD_ARMY_MODULE, STC_REQUSET_ARMY_BUSINESS_BACK, tutorial::ArmyPB());
    armyMgr().Refresh();
    scheduler().advance(double(WorldMapLT::GetResourceHelpTime() - 1));
    EXPECT_EQ(transport(), 1) << "also after a new login";
    playerMgr().SetPayerid(6);
    EXPECT_EQ(transport(), 2) << "another role has merchants of its own";
    svrconn().close(); // or the same order would wait for the same answer
    playerMgr().SetPayerid(5);
    scheduler().advance(1);
    EXPECT_EQ(transport(), 3);

    say(CMD_ARMY_MODULE, STC_REQUSET_ARMY_BUSINESS_BACK, tutorial::ArmyPB());
    ASSERT_EQ(transport(), 3);
    // The last answer began a new rest. With the clock set back by 366 days its end would lie more
    // than a year ahead, so such a record must not bind the player.
    scheduler().setUnixTime(scheduler().unixTime() - 366 * ONE_DAY_SEC);
    EXPECT_EQ(transport(), 4) << "the phone's clock was ahead";
}

TEST_F(MarchRules, FindsRoomForTheCityNextToWhatIsInTheWay)
{
    kingdom.city(Home, 5, 10);
    // The last five tiles crowd (400, 400) without taking the tile itself.
    for (const MapPoint taken :
         {MapPoint{199, 199}, {698, 299}, {399, 400}, {401, 400}, {400, 399}, {400, 401}, {399, 399}})
        kingdom.monster(taken, Boar);
    kingdom.tell();
    // A free tile may still not do: (200, 200) is not taken, but (199, 199) next to it is, so the
    // city moves to (201, 199). At x = 0 it moves inwards though nothing stands there. Only the
    // surroundings are tried, hence no place at (400, 400) despite free land further off.
    const std::pair<MapPoint, std::optional<MapPoint>> cases[] = {
        {{300, 300}, {{300, 300}}}, {{200, 200}, {{201, 199}}},
        {{101, 101}, {{101, 101}}}, // over the own city
        {{0, 50}, {{1, 49}}},       {{699, 300}, {{698, 301}}},
        {{359, 345}, {{360, 345}}}, // beside a barracks of the throne
        {{400, 400}, std::nullopt},
    };
    for (const auto &[tapped, place] : cases)
        EXPECT_EQ(findCityPlace(tapped), place) << tapped.x << ", " << tapped.y;
}

TEST_F(MarchRules, KeepsWhatWasFoundUntilNewerNewsOfItsTile)
{
    constexpr MapPoint Near{103, 104}, Further{106, 108}, Strong{120, 100};
    MapSearchMgr &search = mapSearchMgr();
    kingdom.at(Near); // free land, once
    kingdom.tell();
    SampleKingdom found;
    found.monster(Near, Boar);
    found.monster(Further, Boar);
    found.monster(Strong, Bandits);
    say(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_MONSTER_BACK, found.message());

    int results = 0;
    const Subscription heard = gViewEvent().on(event_Find_Monster_Back, [&] { ++results; });
    // A refused search raises no event and leaves the three monsters of the earlier answer in the
    // list.
    tutorial::MapDataPB refusal;
    refusal.set_err(Err_Count);
    say(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_MONSTER_BACK, refusal);
    EXPECT_EQ(results, 0);
    EXPECT_EQ(messages.size(), 1);

    auto list = search.getMapMonsterList();
    ASSERT_EQ(list.size(), 3);
    // The bandits come first in spite of the longest way, 20 tiles and 200 seconds. The two boars
    // follow by distance: 5 tiles, then 10.
    EXPECT_EQ((std::vector{list[0].time, list[1].time, list[2].time}), (std::vector{200.0, 50.0, 100.0}));
    EXPECT_FALSE(list[1].gone);
    // The same news of free land as before the search, but now it is the newer one, so the boar at
    // Near counts as gone. It keeps its place in the list and is only marked.
    kingdom.tell();
    EXPECT_TRUE(search.getMapMonsterList()[1].gone);

    SampleKingdom fields;
    fields.field(Near, SilverVein);
    fields.field(Further, SilverVein);
    say(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_RESOURCE_BACK, fields.message());
    // The kingdom still calls Near free land, so telling it again drops that field. The one at
    // Further stays although a stranger gathers there, and its entry shows him.
    kingdom.gathered(Further, SilverVein, Stranger, 9);
    kingdom.tell();
    list = search.getMapResourceList();
    ASSERT_EQ(list.size(), 1);
    EXPECT_EQ(list[0].tile->playerID, Stranger);
    // A new search empties the old list at once, before any answer.
    search.ReqResourceData(Home, 0, true);
    EXPECT_TRUE(search.getMapResourceList().empty());
}

TEST_F(MarchRules, KeepsItsBookmarksThroughRefusals)
{
    // More than 32 bits can hold, so an id cut short on its way out or back would show.
    constexpr std::int64_t BigPlayer = 5'000'000'001;
    CollectSiteMgr &sites = collectSiteMgr();
    sites.sendCollectSite({{7, 8}, "Rival", BigPlayer});
    EXPECT_TRUE(toasts.empty());
    tutorial::CollectSitePB reply;
    *reply.add_sitelist() = request<tutorial::SitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE);
    say(CMD_GAME_INIT, STC_SET_COLLECT_SITE_BACK, reply);
    EXPECT_EQ(toasts, std::vector{i18n("collect_ok")});
    EXPECT_EQ(sites.getCollectList().at(0).dataID, BigPlayer);

    tutorial::CollectSitePB refusal;
    refusal.set_err(Err_SiteNum);
    sites.sendCollectSite({{9, 9}, "One more"});
    // Each of the three answers must report the error and leave the list alone: one message
    // apiece, no second toast, and "One more" is not kept.
    for (const int answer :
         {STC_SET_COLLECT_SITE_BACK, STC_REMOVE_COLLECT_SITE_BACK, STC_SET_COLLECT_SITE_LIST_BACK})
        say(CMD_GAME_INIT, answer, refusal);
    EXPECT_EQ(messages, std::vector(3, i18n("collect_fullnum")));
    EXPECT_EQ(toasts.size(), 1);
    EXPECT_EQ(sites.getCollectList().size(), 1);
}

TEST_F(MarchRules, TellsWhatAMonsterMayDrop)
{
    const MonsterSpoils boar = WorldMapLT::GetRewardTypeCount(Boar),
                        wolf = WorldMapLT::GetRewardTypeCount(Wolf);
    EXPECT_EQ(boar.materials, std::vector<std::int64_t>{Dust_COUNT});
    EXPECT_FALSE(boar.has(SpoilKind::Gems));
    EXPECT_EQ(boar.chests, (std::vector<std::int64_t>{PlainChest, 133012, 133013, 133014}));
    EXPECT_EQ(wolf.gems, std::vector<std::int64_t>{Garnet});
    // The blank after the number matters: without it "LV.1" would also match "LV.10".
    for (const auto &[monster, gem] : std::map<int, std::string>{{Wolf, "LV.1 "}, {Golem, "LV.3 "}})
        EXPECT_TRUE(
            WorldMapLT::GetRewardDetail(monster, SpoilKind::Gems).starts_with(i18n("gem") + ": " + gem));
    EXPECT_EQ(WorldMapLT::GetRewardTypeCount(Dragon).chests.front(), 133111);
}
