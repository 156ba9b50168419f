/*
 * Splits the idle troops of each type into at most four squads for the drill ground; the form
 * without parameters gathers them from the barracks and takes the march size from the castle's
 * level.
 */
#include "game/model/city/squads.h"
#include "game/model/city/CityMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr TroopType Types[] = {TroopType::Infantry, TroopType::Ranged, TroopType::Cavalry, TroopType::Siege};
constexpr int Squads = 4, Figures = 4, Marches = 3;
}

std::vector<ParadeSquad> paradeSquads(const std::map<TroopType, std::int64_t> &idle, std::int64_t marchSize)
{
    // A march of 1000 gives 750 troops a squad; the floor of 1 keeps the division below from
    // meeting a zero.
    const double full = double(std::max<std::int64_t>(1, marchSize)) * Marches / Squads;
    std::vector<ParadeSquad> squads;
    for (const TroopType type : Types) {
        std::int64_t left = idle.contains(type) ? idle.at(type) : 0;
        for (int squad = 1; left > 0; ++squad) {
            const std::int64_t troops =
                squad == Squads ? left : std::min(left, std::int64_t(std::ceil(full)));
            // Rounded up, so 200 of 750 still show two figures; the cap keeps an overfull last
            // squad at four.
            const int figures = int(std::ceil(std::min(1.0, double(troops) / full) * Figures));
            squads.push_back({type, type == TroopType::Siege ? 1 : figures, troops});
            left -= troops;
        }
    }
    if (squads.empty())
        for (const TroopType type : Types)
            squads.insert(squads.end(), Squads, {type});
    return squads;
}

std::vector<ParadeSquad> paradeSquads()
{
    std::map<TroopType, std::int64_t> idle;
    // Several kinds may share a type, so they add up.
    for (const TroopItem *kind : barracksMgr().getTroops())
        idle[TroopLT::GetTroopCate(kind->ObjectID)] += kind->idle();
    const int castle = std::max(1, cityMgr().castleLevel());
    return paradeSquads(idle, BuildLT::GetMarchSize(Build_Cate::Build_Castle, castle).value_or(0));
}
