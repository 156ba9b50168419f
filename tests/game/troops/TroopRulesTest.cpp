/*
 * Checks the troop tables and the barracks and hospital calculations that rest on them, without
 * opening a page. Some tests read the tables directly. The others fill a city with settle, tell of
 * its troops with muster where they matter, and then ask the logic classes. Many expected values
 * are computed from the same tables, so that a changed price or load moves both sides together.
 */
#include "TroopsTest.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/rules/troops/FragmentLT.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>
#include <cmath>

namespace
{
using enum TroopState;

struct TroopRules : CityTest {
    void settle(int food, int wood)
    {
        // Stone and ore are plentiful, so that food and wood are what a test can make scarce.
        cityMgr().AddData(city({building(Kind::Build_Castle, 1, 1), building(Kind::Build_Barrack, 2, 2),
                                building(Kind::Build_Hospital, 3, 1), building(Kind::Build_Wall, 4, 1)},
                               {{FOOD, food}, {WOOD, wood}, {STONE, 99999}, {ORE, 99999}}));
    }
};
}

TEST_F(TroopRules, EveryKindCanBeComeByInTheWayThatItsFragmentSays)
{
    const auto notOpen = TroopLT::GetNotOpenTroopID();
    for (const auto &[rank, entries] : TroopLT::TroopManage())
        for (const auto &[debris, id, _] : entries) {
            const auto show = FragmentLT::GetTroopFragmentShow(debris);
            // A kind that isn't open must be listed exactly once: a count of 0 or 2 makes the
            // right side false and fails the check.
            EXPECT_EQ(show == FragmentShow::NotOpen, std::ranges::count(notOpen, id) == 1) << id;
            EXPECT_EQ(show != FragmentShow::ByResearch, TroopLT::needsFragments(id)) << id;
            // Ranks count from 1 and armFrameRank from 0.
            EXPECT_TRUE(armFrameRank[rank - 1].holds(int(debris))) << id;
        }
    // For a kind that needs no fragments, the field fragment holds the id of a technology, which
    // must have a single level. A 0 names none and is skipped.
    for (const std::int64_t id : TroopLT::TroopIDList())
        if (const std::int64_t technology = TroopLT::GetTroopCond(id).fragment;
            technology && !TroopLT::needsFragments(id)) {
            EXPECT_EQ(TechnologyLT::GetTechnologyMaxLevel(technology), 1) << id;
        }
}

TEST_F(TroopRules, EachBuildingTrainsOneTypeInItsOwnQueue)
{
    // The first pair spells out its type, from which the type of the list is deduced; the rest are
    // converted to it.
    for (const auto &[kind, queue] : {std::pair{Kind::Build_Barrack, ArmyProQue},
                                      {Kind::Build_Hores, HoresProQue},
                                      {Kind::Build_ShootingRange, ShootingRangeProQue},
                                      {Kind::Build_Siege, SiegeProQue}})
        for (const std::int64_t troop : BarracksLogic::GetTroopList(kind))
            EXPECT_EQ(BarracksLogic::GetQueueType(TroopLT::GetTroopCate(troop)), queue) << troop;
}

TEST_F(TroopRules, LevelsBeyondTheTableReadAsItsEnds)
{
    // Level 0 reads as level 1, and level 99 as level 10. GOLD is no troop, so its top level is 0.
    EXPECT_EQ(TroopLT::GetBaseInfo(Militia, 0).level, 1);
    EXPECT_EQ(TroopLT::GetTroopCond(Militia, 99).fragments, TroopLT::GetTroopCond(Militia, 10).fragments);
    EXPECT_EQ(TroopLT::GetTroopTopLv(GOLD), 0);
    const auto &skills = TroopLT::GetTroopExProperty(Militia, 10);
    // Asserted, because the reads of skills[0] and skills[1] below need both entries.
    ASSERT_EQ(skills.size(), 2u);
    EXPECT_EQ(TroopLT::GetExPropertyLv(Militia, skills[0].id), 3);
    EXPECT_EQ(TroopLT::GetExPropertyLv(Militia, skills[1].id), 6);
}

TEST_F(TroopRules, TheScarcestResourceBoundsATraining)
{
    const PairList &price = TroopLT::GetRecruitCond(Militia);
    const int wood = int(valueOf(price, WOOD));
    // Food pays for 100 militia, but wood is one short of 31, so 30 can be trained. The second
    // argument of GetCanProductMaxSizeByWall caps this: 12 asked, 12 given.
    settle(100 * int(valueOf(price, FOOD)), 31 * wood - 1);
    EXPECT_EQ(BarracksLogic::GetCanProductMaxSizeByWall(Militia), 30);
    EXPECT_EQ(BarracksLogic::GetCanProductMaxSizeByWall(Militia, 12), 12);

    const auto quote = BarracksLogic::IsCanProductTroop(Militia, 100);
    EXPECT_EQ(quote.state, OperateState::ResourceLack);
    const double seconds = 100 * TroopLT::GetRecruitTime(Militia);
    EXPECT_EQ(quote.RecruitTime, seconds);
    // A hundred need 100 * wood and 31 * wood - 1 is there, which leaves 69 * wood + 1 to buy.
    // Food suffices exactly and adds nothing to the gold.
    EXPECT_EQ(quote.InstantCraft,
              GeneralLogic::GetMinGlod(seconds) + GeneralLogic::ExchangeCoin({{WOOD, 69.0 * wood + 1}}).gold);
    EXPECT_EQ(BarracksLogic::IsCanProductTroop(Axemen, 0).InstantCraft, 0);
}

TEST_F(TroopRules, ADiscountSparesNoSlaves)
{
    // The price is divided by 1 + 0.25: 101 / 1.25 = 80.8, which becomes 81. Taking a quarter off
    // would give about 76.
    EXPECT_EQ(BarracksLogic::discounted({{FOOD, 101}, {SLAVE_COUNT, 10}}, 0.25),
              (PairList{{FOOD, 81}, {SLAVE_COUNT, 10}}));
}

TEST_F(TroopRules, AYoungCityIsWarnedOfMoreTroopsThanItCanLeadOut)
{
    settle(0, 0); // its castle leads 1,000
    // With 1,100 at home, 49 more make 1,149 and bring no warning, while 51 more make 1,151 and
    // do.
    muster({{Militia, 1100}});
    EXPECT_FALSE(BarracksLogic::tipOfTrain(49));
    EXPECT_TRUE(BarracksLogic::tipOfTrain(51));
    // From a castle of level 5, even 99,999 more bring no warning.
    notice("CHANGE", building(Kind::Build_Castle, 1, 5));
    EXPECT_FALSE(BarracksLogic::tipOfTrain(99999));
}

TEST_F(TroopRules, TheBestTroopsCarryFirst)
{
    settle(0, 0);
    muster({{Militia, 100}, {Swordsmen, 30}});
    // The 30 swordsmen are counted first, and militia fill the remaining 20 places.
    EXPECT_EQ(BarracksLogic::GetTroopLoad(50),
              30 * TroopLT::GetLoad(Swordsmen) + 20 * TroopLT::GetLoad(Militia));
}

TEST_F(TroopRules, TheLowerKindIsHealedFirstAndTheOtherGetsTheRest)
{
    const auto food = [](std::int64_t troop) { return int(valueOf(TroopLT::GetCureCond(troop), FOOD)); };
    // The food heals 150 militia and is one short of 11 slingers, so 10 of them are chosen and the
    // scouts get no share. The spearmen are under treatment already and aren't chosen again.
    settle(150 * food(Militia) + 11 * food(Slingers) - 1, 99999);
    muster({{Militia, 150, Troop_Injured},
            {Slingers, 90, Troop_Injured},
            {Scouts, 5, Troop_Injured},
            {Spearmen, 40, Troop_Cure}});
    const TroopCounts chosen = HospitalLogic::GetAllTroopCureInfo();
    EXPECT_EQ(chosen, (TroopCounts{{Militia, 150}, {Slingers, 10}}));
    // The time is rounded up for each kind before the sum is taken; rounding the sum could give a
    // second less.
    EXPECT_EQ(HospitalLogic::GetTroopCureInfo(chosen).RecruitTime,
              std::ceil(150 * TroopLT::GetRecruitTime(Militia) / 3) +
                  std::ceil(10 * TroopLT::GetRecruitTime(Slingers) / 3))
        << "a third of their training";

    const HospitalLogic::Info hospital = HospitalLogic::GetHospitalInfo();
    // 150 + 90 + 5 = 245 are injured, but 200 are reported. The 40 under treatment are counted
    // apart, though their kind is among the four.
    EXPECT_EQ(hospital.InjuredCount, 200) << "no more than its beds";
    EXPECT_EQ(hospital.CureCount, 40);
    EXPECT_EQ(hospital.kinds.size(), 4u);
}
