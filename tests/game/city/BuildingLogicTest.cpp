/*
 * Checks what the game tells a player about building: whether an upgrade can start and what stands
 * in its way, what it costs, what may be built, what farms bring and how each kind is explained. A
 * test hands a made-up city to cityMgr and then asks the logic, which reads that shared state, so
 * the city has to be in place before the question. Expected numbers are taken from the tables
 * where they can be, so that a change of balance doesn't break a test.
 */
#include "game/model/city/BuildingLogic.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/messageParts.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/rules/city/BuildLT.h"
#include "proto/BuffPB.pb.h"
#include "support/CityTest.h"
#include <optional>

namespace
{
struct BuildingLogicTest : CityTest {
    static constexpr std::initializer_list<std::pair<std::int64_t, int>> Rich = {
        {FOOD, 5000}, {WOOD, 5000}, {STONE, 5000}, {ORE, 5000}};

    // A second builder works for a time.
    void hireBuilder()
    {
        tutorial::BuffPropertyListPB list;
        auto &buff = *list.add_bufflist();
        buff.mutable_timeinfo()->set_remaining(3600);
        buff.add_addproperty()->set_addpropertyid(PropertyAdditionID::ExConstructQue);
        say(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
    }
};
}

TEST_F(BuildingLogicTest, NamesTheFirstThingThatStandsInTheWay)
{
    using enum OperateState;
    const auto farm = [](int level) { return building(Kind::Build_Farm, 1, level); };
    // A villa with that many seconds of work left, which keeps one builder busy.
    const auto busy = [](int which, std::int64_t seconds) {
        return building(Kind::Build_Villa, which, 1, which, seconds);
    };
    struct Case {
        const char *name;
        tutorial::CityDataPB city;
        OperateState state;
        // hasData is false where no further details are expected: the building is itself being
        // worked on, or is at its top.
        bool hasData = true, secondBuilder = false;
    };
    // Cases with two obstacles fix the order: a missing castle is named before missing resources,
    // and those before a lack of builders. The first entry names its type so that the list can be
    // deduced.
    for (const Case &c : {
             Case{"all there", city({farm(1)}, Rich), NotCond},
             {"no castle of level 3", city({farm(2)}, Rich), PrepositionLack},
             {"neither castle nor resources", city({farm(2)}), PrepositionLack},
             {"no resources", city({farm(1)}), ResourceLack},
             {"no resources and no builder", city({farm(1), busy(2, 60)}), ResourceLack},
             {"no builder", city({farm(1), busy(2, 60)}, Rich), QueueFull},
             {"one of two builders", city({farm(1), busy(2, 60)}, Rich), NotCond, true, true},
             {"both builders", city({farm(1), busy(2, 60), busy(3, 40)}, Rich), QueueFull, true, true},
             {"under construction", city({building(Kind::Build_Farm, 1, 1, 5, 60)}, Rich), QueueFull, false},
             {"at the top", city({farm(30)}, Rich), MaxLevel, false},
         }) {
        SCOPED_TRACE(c.name);
        // Both managers are emptied for each case, or the builder hired in one would still be
        // there in the next.
        cityMgr().Refresh();
        buffMgr().Refresh();
        cityMgr().AddData(c.city);
        if (c.secondBuilder)
            hireBuilder();
        const auto answer = BuildingLogic::IsCanUpgradeBuilding(Kind::Build_Farm, true, 1);
        EXPECT_EQ(answer.state, c.state);
        ASSERT_EQ(answer.data.has_value(), c.hasData);
        if (c.state == QueueFull && c.hasData) {
            // With works of 60 and 40 seconds the wait is 40, the shorter one. With a single
            // builder it is the 60 of the only work.
            EXPECT_EQ(answer.data->EndTime->remaining(), c.secondBuilder ? 40 : 60) << "who is free first";
        }
    }
    EXPECT_EQ(BuildingLogic::IsCanUpgradeBuilding(Kind::Build_Gold, true).state, std::nullopt);
}

TEST_F(BuildingLogicTest, PricesANewFarm)
{
    const BuildingLevel &farm = *BuildLT::GetBaseInfo(Kind::Build_Farm, 1);
    // Food is left out and the others are plentiful, so food alone is lacking, and by its whole
    // cost.
    cityMgr().AddData(city({}, {{WOOD, 5000}, {STONE, 5000}, {ORE, 5000}}));
    const auto [state, data] = BuildingLogic::IsCanUpgradeBuilding(Kind::Build_Farm);
    ASSERT_EQ(state, OperateState::ResourceLack);
    EXPECT_EQ(data->RealTime, farm.NeedTime);
    const std::int64_t food = GeneralLogic::ExchangeCoin({{FOOD, valueOf(farm.BuildCond, FOOD)}}).gold;
    // The price to finish at once is made of two parts, worked out apart and then added: gold for
    // the time and gold for the food that is missing.
    EXPECT_EQ(data->InstantCraft, GeneralLogic::GetMinGlod(double(farm.NeedTime)) + food);
    EXPECT_EQ(valueOf(data->Reward, POWER), farm.Power);
    EXPECT_EQ(valueOf(data->Reward, HERO_EXP), valueOf(farm.UpgradeReward, HERO_EXP));
}

TEST_F(BuildingLogicTest, OffersWhatFitsTheSlot)
{
    cityMgr().AddData(city({building(Kind::Build_Castle, 1, 1)}, Rich));
    const auto outside = BuildingLogic::GetCreateBuildingList(false);
    ASSERT_EQ(outside.size(), 4u) << "the mine, the cemetery and the shop are never ordered";
    EXPECT_EQ(outside.front().BuildID, Kind::Build_Farm);
    // With the member as predicate this holds if no offer that can be made follows one that can't.
    EXPECT_TRUE(std::ranges::is_partitioned(BuildingLogic::GetCreateBuildingList(true),
                                            &BuildingLogic::Offer::isCanCreate))
        << "what can't be ordered comes last";
    for (const auto &offer : BuildingLogic::GetCreateBuildingList(true))
        EXPECT_NE(offer.BuildID, Kind::Build_Castle) << "there is one";
}

TEST_F(BuildingLogicTest, TellsWhatFarmsBring)
{
    const BuildingLevel &first = *BuildLT::GetBaseInfo(Kind::Build_Farm, 1);
    const BuildingLevel &second = *BuildLT::GetBaseInfo(Kind::Build_Farm, 2);
    const auto hourly = std::int64_t(second.ProductReward.at(0).value);
    auto farm = building(Kind::Build_Farm, 1, 2);
    // The farm already holds a tenth of its capacity, which matters for the two questions about
    // receiving below.
    write(*farm.mutable_resource()->add_resourcelist(), {FOOD, std::int64_t(*second.Capacity) / 10});
    // The city stays the same but for its culture. The wall and the storehouse stand there to show
    // that the total counts the two farms alone.
    const auto withCulture = [&](int culture) {
        cityMgr().AddData(city({farm, building(Kind::Build_Farm, 2, 1), building(Kind::Build_Wall, 3, 1),
                                building(Kind::Build_Storehouse, 4, 2)},
                               {{CULTURE_LEVEL, culture}, {FOOD, 60000}}));
        return BuildingLogic::GetFarmInfo(Kind::Build_Farm, 1);
    };
    EXPECT_EQ(withCulture(100).OutPut, hourly);
    EXPECT_EQ(withCulture(100).TotalOutPut, hourly + std::int64_t(first.ProductReward.at(0).value));
    // An hourly 100 would become 80 at a culture of 60.
    EXPECT_EQ(withCulture(60).OutPut, hourly * 8 / 10) << "a poor city makes less";
    EXPECT_EQ(withCulture(100).MaxCanGet, *second.Capacity);
    EXPECT_EQ(withCulture(100).Capacity, 60000);
    // The food in hand and the capacity are both 60000, and being equal is already enough for a
    // yes.
    EXPECT_TRUE(BuildingLogic::CheckResourceCapacity(FOOD, true));
    EXPECT_FALSE(BuildingLogic::CheckResourceCapacity(GOLD, true));
    // What lies there must be more than the share asked for: a tenth is not more than a tenth, but
    // it is more than 0.09.
    EXPECT_FALSE(BuildingLogic::isCanReceiveRes(Kind::Build_Farm, 1)) << "exactly a tenth";
    EXPECT_TRUE(BuildingLogic::isCanReceiveRes(Kind::Build_Farm, 1, 0.09));
    // There is no farm in slot 9, and the answer is an output of 0 and not a failure.
    EXPECT_EQ(BuildingLogic::GetFarmInfo(Kind::Build_Farm, 9).OutPut, 0);
}

TEST_F(BuildingLogicTest, ExplainsEveryKind)
{
    cityMgr().AddData(city({building(Kind::Build_Watchtower, 1, 7)}));
    for (const std::int64_t kind : BuildLT::GetBuildIDList())
        for (const InfoSection &section : MoreInfoLogic::GetMoreInfo(kind))
            for (const InfoRow &row : section.tbData)
                ASSERT_EQ(row.size(), section.tbHead.size()) << kind;

    const auto tower = MoreInfoLogic::GetMoreInfo(Kind::Build_Watchtower, 1);
    ASSERT_EQ(tower.size(), 3u);
    // The tower is at level 7, but this section marks 5, the last level that brought something
    // new, while the next section marks the level itself.
    EXPECT_EQ(tower[0].currLv, 5) << "what it learned last";
    EXPECT_EQ(tower[1].currLv, 7);

    const auto prison = MoreInfoLogic::GetMoreInfo(Kind::Build_Prison);
    EXPECT_EQ(prison[0].tbData[0][1].text, "24 h");
    EXPECT_EQ(MoreInfoLogic::GetMoreInfo(Kind::Build_Gold)[1].tbData[0][2].text, "02:00:00");
    EXPECT_EQ(MoreInfoLogic::GetMoreInfo(Kind::Build_Smithy)[0].tbData[0][1].text, "1%");
    EXPECT_TRUE(MoreInfoLogic::GetPlayerArmyGainInfo({}).empty());
}
