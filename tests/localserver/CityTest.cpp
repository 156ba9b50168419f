/*
 * Gives orders about buildings as a phone does and checks both the verdict and what the city, the
 * purse and the heroes look like afterwards. The helpers turn a kind of building into a request
 * and return the server's error code; unless told otherwise they order instant work, so a test can
 * look at the result at once. Where time matters, as for the mine, the VIP's free end or a fire,
 * the test moves the clock itself.
 */
#include "localserver/city/city.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/items.h"
#include "game/core/tables/Lookup.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/BuildingRules.h"
#include "game/rules/shops/VIPLT.h"
#include "localserver/boosts/boosts.h"
#include "localserver/heroes/heroes.h"
#include "proto/GameTask.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <string>

namespace
{
using Kind = Build_Cate;

struct CityServer : ServerTest {
    // Gives the first building of that kind in the city's list, so the city must have one. Tests
    // ask again after each order instead of keeping the reference, because an order may change the
    // list.
    static const tutorial::BuildingPB &building(const Phone &phone, std::int64_t kind)
    {
        const auto &all = phone.player.city().buildinglist();
        return *std::find_if(all.begin(), all.end(),
                             [&](auto &each) { return each.buildingid().objectid() == kind; });
    }
    // The server's verdict on an order about a building.
    static int order(Phone &phone, int action, std::int64_t kind, ProductionMode mode = PM_Instant)
    {
        // An existing building is named by its whole id, not just its kind, so that the order
        // reaches one particular building.
        tutorial::BuildingDataPB request;
        *request.mutable_buildingid() = building(phone, kind).buildingid();
        request.set_productionmode(int(mode));
        return phone.ask(CMD_CITY_MODULE, action, request).err();
    }
    static int upgrade(Phone &phone, std::int64_t kind) { return order(phone, CTS_UPGRADE_BUILDING, kind); }
    static int create(Phone &phone, std::int64_t kind, int slot)
    {
        // A new building has no number yet: the kind and the slot, which travels as the x of its
        // position, are all that is sent.
        tutorial::BuildingDataPB request;
        request.mutable_buildingid()->set_objectid(int(kind));
        request.mutable_mapblock()->mutable_posinfo()->set_x(slot);
        request.set_productionmode(int(PM_Instant));
        return phone.ask(CMD_CITY_MODULE, CTS_CREATE_BUILDING, request).err();
    }
};
}

TEST_F(CityServer, TheCastleUnlocksWhatANewcomerFindsLocked)
{
    Phone young(world, "newcomer");
    young.player.change(GOLD, 5000);
    const auto isLocked = [&](std::int64_t kind) {
        return building(young, kind).mapblock().blockstate() == int(BlockState::BuildingLock);
    };
    ASSERT_TRUE(isLocked(Kind::Build_Smithy));
    ASSERT_EQ(create(young, Kind::Build_Market, 1010), Err_None);
    ASSERT_EQ(upgrade(young, Kind::Build_Castle), Err_None);
    EXPECT_FALSE(isLocked(Kind::Build_Smithy));
    // One level of the castle frees the smithy but not the embassy, and whatever is still locked
    // can't be raised either.
    EXPECT_TRUE(isLocked(Kind::Build_Embassy));
    EXPECT_NE(upgrade(young, Kind::Build_Embassy), Err_None);
}

TEST_F(CityServer, RefusesWhatThePagesDontOffer)
{
    // Powder for several demolitions, so that the refusal for the institute below can't come from
    // a lack of it.
    anna.player.change(BlastingPowder, 5);
    // Other tests here get a villa on 1011 and farms on 2010, so it is the pairing of kind and
    // slot that is refused.
    for (const auto &[kind, slot] : {std::pair<std::int64_t, int>{Kind::Build_Farm, 1021},
                                     {Kind::Build_Villa, 2013},
                                     {Kind::Build_Villa, 1500},
                                     {Kind::Build_Farm, 2002},
                                     {Kind::Build_Farm, CitySlot::Caravan},
                                     {Kind::Build_Gold, 2013}})
        EXPECT_NE(create(anna, kind, slot), Err_None) << kind << " on " << slot;
    EXPECT_NE(upgrade(anna, Kind::Build_Gold), Err_None);
    EXPECT_NE(order(anna, CTS_DEMOLISH_BUILDING, Kind::Build_Institute), Err_None);
    EXPECT_EQ(order(anna, CTS_DEMOLISH_BUILDING, Kind::Build_Villa), Err_None);
}

// Its page names none either.
TEST_F(CityServer, ABuildingWaitsForNoTechnology)
{
    std::string farm = files().read("L_Build21000.csv").value();
    // The eight characters go in before the match, which moves it to at + 8. Going on from at + 10
    // lands behind its beginning; a smaller step would find the same place again and never end.
    for (std::size_t at = 0; (at = farm.find(" 358:", at)) != farm.npos; at += 10)
        farm.insert(at, " 50000:9");
    files().write(files().writable("L_Build21000.csv"), farm);
    // The writable folder comes first, so the changed table is found before the one among the
    // assets. Tables that were already loaded must then be forgotten, or the old conditions would
    // stay in force.
    files().setSearchFolders({files().writableFolder(), ASSETS});
    forgetTables();
    // Makes sure that the new condition was really read and that she doesn't meet it; otherwise
    // the upgrade would prove nothing.
    ASSERT_GT(valueOf(BuildLT::GetBuildCond(Kind::Build_Farm, 2), 50000), anna.player.level(50000));
    EXPECT_EQ(upgrade(anna, Kind::Build_Farm), Err_None);
}

TEST_F(CityServer, AHarvestNeedsRoomInTheStore)
{
    const auto harvest = [&] { return order(anna, CTS_COLLECT_GOLD, Kind::Build_Farm); };
    const auto waiting = [&] { return building(anna, Kind::Build_Farm).resource().resourcelist(0).value(); };
    const std::int64_t food = anna.player.count(FOOD), grown = waiting();
    ASSERT_GT(grown, 0);
    // Far more than the store holds, and taken away again below, so the sum at the end shows that
    // the refused harvest cost nothing.
    anna.player.change(FOOD, 1'000'000);
    EXPECT_EQ(harvest(), Err_STOREHOUSE_FULLED);
    anna.player.change(FOOD, -1'000'000);
    EXPECT_EQ(harvest(), Err_None);
    EXPECT_EQ(anna.player.count(FOOD), food + grown);
    EXPECT_EQ(waiting(), 0);
    EXPECT_EQ(harvest(), Err_Aready_Done) << "and counts for no quest";
}

TEST_F(CityServer, AHarvestIsNotLostWithItsField)
{
    const std::int64_t food = anna.player.count(FOOD),
                       grown = building(anna, Kind::Build_Farm).resource().resourcelist(0).value();
    ASSERT_GT(grown, 0);
    anna.player.change(BlastingPowder, 1);
    ASSERT_EQ(order(anna, CTS_DEMOLISH_BUILDING, Kind::Build_Farm), Err_None);
    // What had grown is paid out while the farm is torn down, and nobody has to collect it first.
    EXPECT_EQ(anna.player.count(FOOD), food + grown);
}

TEST_F(CityServer, ABuildingStandsWhenItsDeedIsHeard)
{
    constexpr int TwoFarms = 631101; // a task of the empire
    anna.ask(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST, tutorial::GroupTaskPB());
    ASSERT_EQ(create(anna, Kind::Build_Farm, 2010), Err_None);
    const auto told = anna.last<tutorial::GroupTaskPB>(CMD_GAME_TASK, STC_SYN_CLIENT_TASK_PROCESS);
    // The farm must already stand in the city when the tasks are counted; if the deed were told
    // earlier, this task would miss the new farm.
    EXPECT_EQ(std::ranges::count(told.taskgroup(), TwoFarms, &tutorial::TaskPB::taskid), 1);
}

// Tearing down and building up again, for nothing each time, would be the quickest way to any prize.
TEST_F(CityServer, ALevelThatTheCityHasHadBeforeEarnsNothing)
{
    constexpr auto Villa = Kind::Build_Villa;
    const auto learnt = [&] {
        std::int64_t sum = 0;
        for (const ObjectId id : heroesOf(anna.player)) {
            const auto hero = heroRecord(anna.player, id);
            // A level weighs more than any experience below a million, so a rise counts as a gain
            // even if experience starts again: level 3 with 900 gives 3,000,900, level 4 with none
            // 4,000,000.
            sum += 1'000'000 * hero->lv + hero->exp;
        }
        return sum;
    };
    anna.player.change({{BlastingPowder, 5}, {GOLD, 100'000}});
    // Height, learning and power are noted before the demolition, because the rebuilt villa has to
    // lead back to exactly these.
    const int height = building(anna, Villa).mapblock().lv();
    const std::int64_t before = learnt(), power = anna.player.count(POWER);
    ASSERT_EQ(order(anna, CTS_DEMOLISH_BUILDING, Villa), Err_None);
    ASSERT_EQ(create(anna, Villa, 1011), Err_None);
    EXPECT_TRUE(building(anna, Villa).resource().resourcelist().empty()) << "no second first harvest";
    while (building(anna, Villa).mapblock().lv() < height)
        ASSERT_EQ(upgrade(anna, Villa), Err_None);
    EXPECT_EQ(learnt(), before);
    EXPECT_EQ(anna.player.count(POWER), power);
    // The first level above the old height is new to the city, so from here on the heroes learn
    // again.
    ASSERT_EQ(upgrade(anna, Villa), Err_None);
    EXPECT_GT(learnt(), before);
}

TEST_F(CityServer, TheMineKeepsNoGoldBackWhenItsWorkBeginsAnew)
{
    const BuildingLevel &mine = *BuildLT::GetBaseInfo(Kind::Build_Gold, 1);
    const auto work = [&] {
        // Sets the slaves that the mine needs directly, as starting the work is what matters here
        // and not how they are gathered.
        anna.player.city().mutable_goldmine()->set_accumulativeslave(mine.NeedSlave);
        return anna.ask(CMD_CITY_MODULE, CTS_BEGIN_COLLECT_GOLDMINE, tutorial::OpenCollectGoldMinePB()).err();
    };
    ASSERT_EQ(work(), Err_None);
    pass(double(*mine.TimeLimit));
    // Noted after the time has run out but before the second start, so the gain can only come from
    // that order, which pays out the finished work.
    const std::int64_t before = anna.player.count(GOLD);
    ASSERT_EQ(work(), Err_None);
    EXPECT_EQ(anna.player.count(GOLD), before + *mine.Capacity);
}

TEST_F(CityServer, TheVipsFreeEndAllowsForThePhonesSeconds)
{
    const auto vip = [&] { return order(anna, CTS_BUING_SPEED_UP_BY_VIP, Kind::Build_Quarry); };
    startBuff(anna.player, Vip1D);
    const auto free = VIPLT::GetVIPCount(Vip_cate::BuildingSpeedUp, int(anna.player.count(VIP_LV)));
    const std::int64_t work = building(anna, Kind::Build_Quarry).timeinfo().timeid();
    // Leaves two seconds more than the free ones, which is refused; one second later it is
    // granted. With 300 free seconds, 302 are too many and 301 are accepted.
    pass(double(anna.player.timeInfo(work).remaining() - free - 2));
    EXPECT_EQ(vip(), Err_Vip);
    pass(1);
    EXPECT_EQ(vip(), Err_None);
}

TEST_F(CityServer, ABeatenCityBurnsAndRecovers)
{
    const auto state = [&] {
        // Reads the newest state that the phone was told, not the one in the server's records, so
        // a missing message fails the test too.
        return BlockState(
            anna.last<tutorial::CityDataPB>(CMD_CITY_MODULE, STC_UPDATE_CITY_STATE).mapblock().blockstate());
    };
    pass(60);
    setAblaze(anna.player);
    EXPECT_EQ(state(), BlockState::Fired);
    EXPECT_LT(anna.player.count(CULTURE_LEVEL), BuildingRules::cultureLimit(anna.player));
    pass(ONE_HOUR_SEC);
    EXPECT_EQ(state(), BlockState::Normal_State);
    setAblaze(anna.player);
    EXPECT_EQ(state(), BlockState::Fired) << "once more, while it still burns on the map";
    pass(86400);
    EXPECT_EQ(state(), BlockState::Normal_State);
    // The loss of culture is made good as well, but that is checked only after a day, while the
    // look of the city is normal within an hour.
    EXPECT_EQ(anna.player.count(CULTURE_LEVEL), BuildingRules::cultureLimit(anna.player));
}
