/*
 * Holds the table of the academy's trees and answers which technologies a tree has and which tree
 * a technology belongs to. Both answers rest on ids that run without a gap from first, so a tree
 * needs only its first id and a count.
 */
#include "game/screens/research/TechConfig.h"
#include "game/core/constants/map.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include <algorithm>
#include <numeric>

namespace
{
// The first tree holds InvestigateTec up to InvestigateTec + 18, which makes 19. The ranges must
// not overlap, as techTreeOf() takes the first tree that fits.
constexpr TechTree trees[] = {
    {ARMY_TECH, "icon_science_privates.png", "tech_combat", "bing_zhong_ke_ji.csb", InvestigateTec, 19},
    {FORTIFICATION_TECH, "icon_science_wall.png", "tech_walltraps", "cheng_fang_ke_ji.csb", TrapWorkshops,
     14},
    {ECONOMY_TECH, "icon_science_economy.png", "tech_economics", "jin_ji_ke_ji.csb", Masonry, 9},
    {RESOURCE_TECH, "icon_science_logistics.png", "tech_resource", "zi_yuan_ke_ji.csb", Ploughs, 29},
};
}

std::vector<std::int64_t> TechTree::techIDs() const
{
    std::vector<std::int64_t> ids(count);
    std::iota(ids.begin(), ids.end(), first);
    return ids;
}

std::span<const TechTree> techConfig()
{
    return trees;
}

const TechTree *techTreeOf(std::int64_t technology)
{
    const auto found =
        std::ranges::find_if(trees, [&](const TechTree &tree) { return tree.holds(technology); });
    // The pointer leads into the constant table, so callers may keep it.
    return found == std::end(trees) ? nullptr : found;
}
