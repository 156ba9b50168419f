/*
 * Checks the building tables in two ways: single values and the answers for what isn't there, then
 * rules that have to hold over all kinds and levels. The fixture reads the tables from the assets
 * anew for each test, so a test may put a table of its own in front of them without disturbing the
 * next.
 */
#include "game/rules/city/BuildLT.h"
#include "engine/files/Files.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/Lookup.h"
#include "game/model/city/BuildingLogic.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <optional>

namespace
{
using Kind = Build_Cate;

struct BuildLTTest : testing::Test {
    BuildLTTest()
    {
        files().setSearchFolders({ASSETS});
        readTables();
    }
};
}

TEST_F(BuildLTTest, TellsWhatALevelIsWorth)
{
    // The test's own farm table goes into the writable folder, which is then searched before the
    // assets. The tables have to be read again after that, or the old values would stay.
    files().write(
        files().writable("L_Build21000.csv"),
        "BuildID,OnlyOne,Lv,InstantCraft,BuildCond,NeedTime,DeconstructTime,Power,UpgradeReward,Benefits,"
        "ProductReward,ProductTime,Capacity,MaxNumber\n"
        "21000,3,1,342:2,357:1,6,,5,,,357:12,3600,24,3\n"
        "21000,3,2,342:12,357:43 358:60,96,18,10,350:150,,357:24,3600,64,3\n");
    files().setSearchFolders({files().writableFolder(), ASSETS});
    readTables();
    const BuildingLevel &farm = *BuildLT::GetBaseInfo(Kind::Build_Farm, 2);
    EXPECT_EQ(farm.BuildCond, (PairList{{FOOD, 43}, {WOOD, 60}}));
    EXPECT_EQ(farm.NeedTime, 96);
    EXPECT_EQ(farm.Capacity, 64);

    EXPECT_EQ(BuildLT::GetBuildingMaxLevel(Kind::Build_Castle), 30);
    EXPECT_EQ(BuildLT::GetBuildingMaxLevel(Kind::Build_HeroCemetery), 1);
    EXPECT_EQ(BuildLT::GetBuildingMaxLevel(30000), 0);
    EXPECT_EQ(BuildLT::GetModelID(Kind::Build_Castle, 11), "20000_2");
    // The name is made from the number and the level without asking the table: this kind has no
    // levels there and still gets a model.
    EXPECT_EQ(BuildLT::GetModelID(30000, 30), "30000_3");
    EXPECT_EQ(BuildLT::GetModelID(Kind::Build_Castle, 0), "");
}

TEST_F(BuildLTTest, TellsNothingFromNone)
{
    // A known 0 and no value at all are kept apart here, whereas the power past the last level is
    // simply 0.
    EXPECT_EQ(BuildLT::GetDeconstructTime(Kind::Build_Castle), 0);
    EXPECT_EQ(BuildLT::GetDeconstructTime(Kind::Build_Gold), std::nullopt);
    EXPECT_EQ(BuildLT::GetCapacity(Kind::Build_Farm, 31), std::nullopt);
    EXPECT_EQ(BuildLT::GetPower(Kind::Build_Farm, 31), 0);
    EXPECT_EQ(BuildLT::GetMaxNumber(Kind::Build_Castle), 1);
    EXPECT_EQ(BuildLT::GetMaxNumber(Kind::Build_Hospital), 3);
    EXPECT_EQ(BuildLT::GetHeroMaxLev(Kind::Build_Farm, 1), std::nullopt);
    EXPECT_TRUE(BuildLT::GetBarrackTroopList(Kind::Build_Wall, 1).empty()) << "its traps aren't trained";
    EXPECT_FALSE(BuildLT::GetBarrackTroopList(Kind::Build_Siege, 1).empty());
}

// A city can be raised from nothing to the top: nothing waits for what waits for it.
TEST_F(BuildLTTest, LetsACityGrowToItsTop)
{
    std::map<std::int64_t, int> city;
    // exchange hands out the old value and clears it, so another pass follows only if the last one
    // raised something. It ends because levels have a top. Two kinds that wait for each other
    // would both stay below theirs and fail in the last loop.
    for (bool grew = true; std::exchange(grew, false);)
        for (const std::int64_t kind : BuildLT::GetBuildIDList()) {
            const int next = city[kind] + 1;
            if (next > BuildLT::GetBuildingMaxLevel(kind))
                continue;
            const PairList needed = BuildLT::GetBuildCond(kind, next);
            // Conditions mix buildings and resources; only ids from the castle up to 21999 are
            // levels of buildings, and the rest are passed over. A building not yet raised counts
            // as level 0.
            if (std::any_of(needed.begin(), needed.end(), [&](const IdValue &part) {
                    return part.id >= Kind::Build_Castle && part.id < 22000 && city[part.id] < part.value;
                }))
                continue;
            city[kind] = next;
            grew = true;
        }
    for (const auto &[kind, level] : city)
        EXPECT_EQ(level, BuildLT::GetBuildingMaxLevel(kind)) << kind;
}

// With the storehouse as high as the level before allows.
TEST_F(BuildLTTest, TheStoresHoldWhatTheNextLevelCosts)
{
    // Level 1 is held against the storage without a storehouse, level 2 against that of a
    // storehouse of level 1. Parts that aren't resources are skipped.
    for (const std::int64_t kind : BuildLT::GetBuildIDList())
        for (int level = 1; level <= BuildLT::GetBuildingMaxLevel(kind); ++level)
            for (const IdValue &part : BuildLT::GetBuildCond(kind, level))
                if (std::ranges::count(ResTypeID, part.id))
                    EXPECT_LE(part.value, double(BuildingLogic::GetStorage(level - 1)))
                        << kind << " of level " << level;
}
