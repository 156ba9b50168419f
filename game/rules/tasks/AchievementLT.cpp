/*
 * Keeps achievements by id and medals by id and level, and looks them up for the rest of the game.
 * Each row reads itself from its table, and the maps are built from the finished rows.
 */
#include "game/rules/tasks/AchievementLT.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"

namespace
{
struct AchievementTables {
    std::map<int, AchievementLT::AchievementRow> achievements =
        readTable("L_Achievement", &AchievementLT::AchievementRow::AchievementID);
    std::map<std::pair<int, int>, AchievementLT::MedalRow> medals; // by medal and level

    AchievementTables()
    {
        // Medal and level together form the key, so the levels of a medal lie side by side in
        // rising order.
        for (auto &row : readTable<AchievementLT::MedalRow>("L_AchievementMedal"))
            medals[{row.AchievementMedalID, row.Lv}] = row;
    }
};
const Lookup<AchievementTables> achievementTables;
}

void AchievementLT::AchievementRow::read(TableReader &cell)
{
    cell("AchievementID", AchievementID).once()("Lv", Lv)("ReachedCond", ReachedCond);
    cell("Reward", Reward)("UnlockMedal", UnlockMedal);
    // The id carries the level: 1203 has to be level 3. This leaves room for levels up to 9.
    if (AchievementID % 10 != Lv)
        cell.mistake("Lv: isn't the last digit of the id");
}

void AchievementLT::MedalRow::read(TableReader &cell)
{
    cell("AchievementMedalID", AchievementMedalID)("Lv", Lv).once()("Property", Property);
    cell("Active", Active)("ActiveOverride", ActiveOverride);
}

const std::map<int, AchievementLT::AchievementRow> &AchievementLT::Achievement()
{
    return achievementTables->achievements;
}

PairList AchievementLT::GetAchievementReward(int achievementID)
{
    // An unknown id gives an empty list, the same as an achievement without goods.
    return valueIn(achievementTables->achievements, achievementID).Reward.goods;
}

const AchievementLT::MedalRow *AchievementLT::GetMedal(int medalID, int level)
{
    return findIn(achievementTables->medals, {medalID, level});
}
