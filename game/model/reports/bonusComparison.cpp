/*
 * Sets the bonuses of one army beside those of its enemy, row by row in the order of the constant
 * lists. The own army decides which rows there are: a bonus that only the enemy has isn't shown.
 */
#include "game/model/reports/bonusComparison.h"
#include "engine/base/find.h"
#include "game/core/constants/bonusRows.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include <span>

namespace
{
// If an id occurs twice, the later entry counts. The result points into the army's own list, not
// into the span.
const ReportBonus *lastOf(std::span<const ReportBonus> bonuses, int id)
{
    const auto found = std::ranges::find(bonuses.rbegin(), bonuses.rend(), id, &ReportBonus::addPropertyID);
    return found == bonuses.rend() ? nullptr : &*found;
}

ReportBonus bonusOf(const ReportArmy &army, int id)
{
    const auto *found = findBy(army.heroBuff, id, &ReportBonus::addPropertyID);
    return found ? *found : ReportBonus();
}
}

double ComparedBonus::difference() const
{
    // Rounding hides the traces of binary fractions: 0.3 - 0.1 gives 0.2. The result is negative
    // if the enemy has more.
    return roundTo(own - enemy, 2);
}

std::vector<ComparedBonus> getMoreInfo(const ReportArmy &own, const ReportArmy &enemy)
{
    std::vector<ComparedBonus> rows;
    for (const auto &[id, name] : HeroPropID)
        if (const ReportBonus *bonus = lastOf(own.heroBuff, id))
            rows.push_back({DescriptionLT::GetName(name), bonus->value, bonusOf(enemy, id).value});
    return rows;
}

std::vector<ComparedBonus> getMoreBuffInfo(const ReportArmy &own, const ReportArmy &enemy)
{
    // The list of the city's bonuses ends at the first entry without one.
    const auto end =
        std::ranges::find_if(own.heroBuff, [](const ReportBonus &bonus) { return !bonus.value_2; });
    std::vector<ComparedBonus> rows;
    // All entries before the end have a city value, so value_2 can be read without asking again.
    for (const int id : CityPropID)
        if (const ReportBonus *bonus = lastOf({own.heroBuff.begin(), end}, id))
            rows.push_back(
                {DescriptionLT::GetName(id), *bonus->value_2, bonusOf(enemy, id).value_2.value_or(0)});
    return rows;
}
