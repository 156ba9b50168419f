#pragma once
#include "game/rules/tasks/TaskLT.h"
#include <map>

// The tables of the achievements, and of the medals that they earn. An id without a row gives nothing.
struct AchievementLT {
    struct AchievementRow {
        int AchievementID = 0, Lv = 0;
        TaskTarget ReachedCond;
        Prize Reward;
        IdValue UnlockMedal; // the medal, and its level
        void read(TableReader &);
    };
    static const std::map<int, AchievementRow> &Achievement();
    static PairList GetAchievementReward(int achievementID);

    struct MedalRow {
        int AchievementMedalID = 0, Lv = 0;
        IdValue Property;       // the bonus, in hundredths
        IdValue Active;         // what activating it costs
        int ActiveOverride = 1; // how many times the bonus it gives then
        void read(TableReader &);

        // Worn, it gives the plain bonus, also while it is activated.
        IdValue bonus(bool isWorn) const
        {
            return {Property.id, Property.value * (isWorn ? 1 : ActiveOverride)};
        }
    };
    static const MedalRow *GetMedal(int medalID, int level);
};

// Achievements and medals come in series of five; the last digit of an id is its level.
inline constexpr int TopAchievementLevel = 5;
constexpr int achievementLevel(int id)
{
    return id % 10;
}
