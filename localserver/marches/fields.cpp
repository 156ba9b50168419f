/*
 * Lets armies gather on resource fields. reached drives out an occupant, then beginGathering fixes
 * how much the army can get and how long it takes, and stay starts the timer. Its end, or an
 * earlier way home, leads through sendHome to endGathering, which loads what has been gathered so
 * far and lowers the field's stock.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/tutorial/guideOrder.h"
#include "localserver/Handlers.h"
#include "localserver/events/events.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/marches/marches.h"
#include "localserver/reports/reports.h"
#include "localserver/tutorial/tutorial.h"
#include <algorithm>
#include <vector>

namespace
{
int fieldRefuses(const Player &player, const Tile &tile)
{
    return tile.playerid() && player.level(Build_Cate::Build_Castle) < Limit_City_lv ? Err_City_Too_Small
                                                                                     : Err_None;
}

void beginGathering(World &world, Army army, const Tile &tile)
{
    const bool gold = tile.lastresource().key() == GOLD;
    // freeLoad counts a unit of gold as GatherGoldRul, so the room is divided by it again.
    const std::int64_t amount = std::min(tile.lastresource().value(),
                                         std::int64_t(freeLoad(world, army) / (gold ? GatherGoldRul : 1)));
    if (amount <= 0)
        return sendHome(world, std::move(army));
    const double speed = BattleRules::gatherSpeed(bonusesOf(world, army), tile.blockid()).total;
    army.set_maxgather(amount);
    // Speed is per hour: 1000 at 2000 an hour takes 1800 seconds.
    auto seconds = std::max<std::int64_t>(1, std::int64_t(double(amount) / speed * 3600));
    // A beginner's shorter time costs him nothing, as the yield goes by the share of the timer
    // that has run.
    if (const Player *owner = world.find(army.owner()); owner && awaitsFirstLoad(*owner))
        seconds = std::min<std::int64_t>(seconds, FirstGatheringTime);
    stay(world, std::move(army), Army::GATHERS, seconds);
}

// The fight can lower the stock, so the tile is read again instead of using the one handed in.
void reached(World &world, std::vector<Army> armies, const Tile &tile)
{
    // Who is driven out takes his share along.
    if (Army &army = armies.front(); driveOut(world, army, tile))
        beginGathering(world, army, Kingdom::tileAt(world, MapPoint(tile.point())));
}

void sightOfField(const World &world, const Tile &tile, Sighting &seen)
{
    sightOccupant(world, tile, seen);
    seen.resources = {{tile.lastresource().key(), tile.gatherdata().resource()}};
}

// The more of a rich field an army has gathered, the likelier it has found something else there.
PairList findsIn(World &world, const WorldTileRow &field, double amount)
{
    PairList finds;
    // At a rate of 0.2, gathering 500 of a total of 1000 gives a threshold of 0.1.
    for (const ObjectResult &find : field.Reward)
        if (world.chance() < find.rate * amount / field.TotalResource.front().value)
            finds.push_back({find.key, find.value});
    return finds;
}
}

void endGathering(World &world, Army &army)
{
    const MapPoint point(army.target());
    const Tile tile = Kingdom::tileAt(world, point);
    const WorldTileRow *field = WorldMapLT::resource(tile.blockid());
    const auto amount = std::int64_t(tile.gatherdata().resource());
    if (!field || amount <= 0)
        return;
    const std::int64_t resource = tile.lastresource().key();
    const IdValue load = todaysGain(world, Get_Resource, {{resource, double(amount)}}).front();
    (*army.mutable_load())[resource] += std::int64_t(load.value);
    // The field loses the plain amount, whatever todaysGain makes of the load.
    setStock(world, point, tile.lastresource().value() - amount);

    Player *owner = world.find(army.owner());
    if (!owner)
        return;
    PairList gathered = findsIn(world, *field, double(amount));
    owner->give(gathered, int(BattleSys));
    // The load joins the list only after give, since it is paid out when the army is home.
    gathered.insert(gathered.begin(), load);
    sendGatherReport(*owner, tile.blockid(), point, gathered);
    owner->did({Deed::Gathered, resource, amount});
}

void fieldRules(Handlers &on)
{
    on.add(Target{Block_Resources, fieldRefuses, reached, sightOfField});
}
