// The throne and its barracks belong to the alliance whose armies stand in them, and earn it honour.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/throne/war.h"
#include <optional>
#include <set>
#include <vector>

namespace
{
// Holds the throne and barracks for whichever alliance has armies standing there, and pays honour
// while they stay. Each arrival or departure goes to armyChanged, which works out the occupant
// anew and restarts the honour timer when it differs; honourEarned pays and starts the next
// interval. Marches end in reached, where allies of the holder enter and others must first win
// through storm. The state per building lies in the saved war, read with siteOf and written with
// changeSite.
constexpr const char *Honour = "throne honour";

// --- Holding

void awaitHonour(World &world, int id)
{
    // The row is used unchecked, so id must be a building that has one; armyChanged tests this
    // before it gets here.
    const int seconds = WorldMapLT::getThroneInfoBlockID(id)->AddExploitInterval;
    // The timer's id is kept with the site so that armyChanged can stop it when the building
    // changes hands.
    changeSite(world, id).set_timeid(world.start({.kind = Honour, .seconds = seconds, .subject = id}));
}

// Each holder gets it once, however many armies he has there.
void honourEarned(World &world, const Timer &timer)
{
    const int id = int(timer.subject()), honour = WorldMapLT::getThroneInfoBlockID(id)->Exploit;
    std::set<std::int64_t> holders;
    for (const Army &garrison : garrisonsOf(world, id))
        holders.insert(garrison.owner());
    // With an Exploit of 10 and three holders, each holder gains 10, while the alliance and the
    // site gain 10 in total, not 30.
    auto &war = world.state<saved::ThroneWar>();
    for (const std::int64_t holder : holders)
        (*war.mutable_honour())[holder] += honour;
    (*war.mutable_alliancehonour())[siteOf(world, id).occupant()] += honour;
    changeSite(world, id).set_honour(siteOf(world, id).honour() + honour);
    awaitHonour(world, id);
    tellOfTiles(world, {placeOfSite(id)});
}

// An army has come to a building or left it: it may have changed hands.
void armyChanged(World &world, const Army &army)
{
    const int id = WorldMapLT::throneIdAt(MapPoint(army.out()));
    // Armies come and go all over the map; an id without a building row ends the matter here.
    if (!WorldMapLT::getThroneInfoBlockID(id))
        return;
    // The first garrison speaks for all, which holds only while the armies in a building are of
    // one alliance. reached and allianceLeft keep it so. No garrison means occupant 0.
    const std::vector<Army> garrisons = garrisonsOf(world, id);
    const std::int64_t occupant = garrisons.empty() ? 0 : allianceOf(*world.find(garrisons.front().owner()));
    // Reinforcements or a partial withdrawal leave the occupant as he was, so the running honour
    // interval and the time of holding are not reset.
    if (occupant == siteOf(world, id).occupant())
        return;
    ThroneSite &site = changeSite(world, id);
    // Must come before awaitHonour overwrites the id, or the former holder's timer would run on
    // and pay as well.
    world.forget(site.timeid());
    site.set_occupant(occupant);
    // This moment feeds both the interval shown on the tile and the share of dead that storm
    // revives.
    site.set_since(world.now());
    site.clear_honour();
    if (occupant)
        awaitHonour(world, id);
    tellOfTiles(world, {placeOfSite(id)});
}

// A player who leaves his alliance may not keep armies among its garrisons, or armyChanged could
// read the wrong occupant from the first of them. garrisonsOf returns its own vector, so sending
// armies home does not disturb the loop.
void allianceLeft(Player &player, const MembershipChange &change)
{
    if (!change.hasLeft())
        return;
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        for (const Army &garrison : garrisonsOf(player.world, int(building.BlockID)))
            if (garrison.owner() == player.id)
                sendHome(player.world, garrison);
}

void showHolder(const World &world, Tile &tile)
{
    const int id = tile.blockid();
    if (!throneWar(world).running() || !WorldMapLT::getThroneInfoBlockID(id))
        return;
    const ThroneSite &site = siteOf(world, id);
    tutorial::ThroneRecord &record = *tile.mutable_thronedata();
    record.set_status(1);
    // The first army's player is shown as king, so the list must not be empty even when an
    // occupant is recorded.
    if (!site.occupant() || record.thronearmydata().empty())
        return;
    record.set_occupant(site.occupant());
    record.set_occupantkingid(record.thronearmydata(0).playerid());
    record.set_occupanthonor(site.honour());
    record.set_occupantinterval(std::int64_t(world.now() - site.since()));
    *record.mutable_addhonortimeinfo() = world.timeInfo(site.timeid());
}

// --- Marching

int refuses(const Player &player, const Tile &)
{
    return refusalOfWar(player);
}

// Allies reinforce the holders; all others must beat them.
void reached(World &world, std::vector<Army> armies, const Tile &tile)
{
    // The first army decides for the whole group, and its alliance is read before the battle. When
    // it already holds the building, the short circuit skips storm.
    const std::int64_t alliance = allianceOf(*world.find(armies.front().owner()));
    const bool enters = alliance == siteOf(world, tile.blockid()).occupant() || storm(world, armies, tile);
    // storm has written the losses back into armies, so a winner without healthy troops goes home.
    // So does an army whose owner is not of the first one's alliance, which keeps garrisons
    // unmixed.
    for (const Army &army : armies)
        if (enters && healthyTroops(army) > 0 && allianceOf(*world.find(army.owner())) == alliance)
            stay(world, army, Army::STAYS);
        else
            sendHome(world, army);
}

// Sends one standing garrison directly to another building. It sets out as an attack, and reached
// decides on arrival whether it reinforces or fights.
int moveGarrison(Player &player, const tutorial::ThroneDataPB &order)
{
    World &world = player.world;
    const auto from = WorldMapLT::getThronePos(order.throneid());
    const auto to = WorldMapLT::getThronePos(order.otherthroneid());
    const auto army =
        order.thronearmydata_size() == 1 ? findArmy(world, order.thronearmydata(0).armyid()) : std::nullopt;
    // An unknown source leaves from empty, which equals no point, so it is refused here too. After
    // this check both positions can be used.
    if (!army || army->owner() != player.id || army->doing() != Army::STAYS ||
        MapPoint(army->target()) != from || !to)
        return Err_MapPoint_Target;
    if (to == from)
        return Err_Target_Ally;
    const Tile tile = Kingdom::tileAt(world, *to);
    if (const int refusal = checkTarget(player, tile))
        return refusal;
    attack(world, *army, tile);
    return Err_None;
}
}

// Only armies that stay count; those still marching to the site are left out.
std::vector<Army> garrisonsOf(const World &world, int id)
{
    return armiesAt(world, placeOfSite(id), Army::STAYS);
}

void garrisonRules(Handlers &on)
{
    for (const MapBlockCate building : {Block_Throne, Block_ThroneBarracks})
        on.add(Target{building, refuses, reached});
    on.add(ArmyWatcher{armyChanged});
    on.add(TileDresser{showHolder});
    on.timer(Honour, honourEarned);
    on.membership(allianceLeft);
    on.order(CMD_WORLD_MAP_MODULE, CTS_MOVE_TO_OTHER_THRONE, moveGarrison);
}
