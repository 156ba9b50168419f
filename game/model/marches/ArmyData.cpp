/*
 * Turns the server's message about one army into rows by kind and level, and adds these up with or
 * without the troops in cureCount.
 */
#include "game/model/marches/ArmyData.h"
#include "game/core/constants/StateDefine.h"
#include "proto/ArmyPB.pb.h"
#include <algorithm>

namespace
{
// No army is this large, and sums of such counts can't overflow.
constexpr std::int64_t MostOfAKind = 1'000'000'000;
}

ArmyData::ArmyData(const tutorial::ArmyInfoPB &army) : heroID(army.heroid()), heroLV(army.herolv())
{
    for (const auto &group : army.troopdata())
        for (const auto &entry : group.troopdata()) {
            // The message groups troops by state, so one kind and level may come more than once:
            // 50 idle and 20 in another state end in a single row with count 50 and cureCount 20.
            auto row = std::ranges::find_if(troops, [&entry](const Troop &known) {
                return known.troopID == entry.troopid() && known.lv == entry.lv();
            });
            if (row == troops.end())
                row = troops.insert(row, {entry.troopid(), entry.lv()});
            std::int64_t &sum =
                TroopState(group.state()) == TroopState::Troop_Idle ? row->count : row->cureCount;
            // A count of -5 adds 0 and takes nothing from the row.
            sum += std::clamp<std::int64_t>(entry.count(), 0, MostOfAKind);
        }
    resourceData = countsOf(army.resourcedata());
}

std::int64_t ArmyData::GetArmyTroopCount() const
{
    std::int64_t sum = 0;
    for (const Troop &troop : troops)
        sum += troop.count + troop.cureCount;
    return sum;
}

std::int64_t ArmyData::GetArmyTroopCountNoinjure() const
{
    return countOf(troops);
}
