// The server's own members march with a player: they fill his rallies, call their own and guard his city.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/marches/BattleRules.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/rules.h"
#include "localserver/troops/troops.h"
#include <algorithm>
#include <optional>
#include <vector>

namespace
{
// Running times of the player for whom they do it.
constexpr const char *Joining = "residents join his rally", *Guarding = "residents reinforce",
                     *Hunting = "residents call a hunt";
// ComradesPause is the delay soon uses when the caller names none; HuntWaits is handed to
// openRally as the waiting time of a hunt.
constexpr int ComradesPause = 6, BeforeTheHunt = 120, HuntWaits = 600; // seconds

// Each troop's power times its count, added up: 100 troops of power 3 and 50 of power 4 give 500.
std::int64_t powerOf(const TroopCounts &troops)
{
    std::int64_t power = 0;
    for (const auto &[troop, count] : troops)
        power += TroopLT::GetPower(troop) * count;
    return power;
}

// The nearest of his resident allies whom the order isn't refused.
template <class Order>
void sendNearest(const Player &player, Order order)
{
    // The order is carried out by the call itself, so the loop stops at the first resident who
    // returns Err_None and at most one sets out. If all are refused, nothing happens and no new
    // timer starts here.
    std::vector<Player *> residents = residentsWith(player);
    // A stable sort keeps residents at equal distances in the order residentsWith gave them.
    std::ranges::stable_sort(residents, {}, [&](const Player *resident) {
        // The squared distance sorts just as well as the distance itself, so no root is taken: a
        // way of (3, 4) counts as 25.
        const MapPoint way = homeOf(player.world, resident->id) - homeOf(player.world, player.id);
        return way.x * way.x + way.y * way.y;
    });
    for (Player *resident : residents)
        if (order(*resident) == Err_None)
            return;
}

// Starts a timer unless one of this kind is already running, so a burst of events leads to one
// visit. Residents and players without resident allies get none.
void soon(Player &player, const char *kind, int seconds = ComradesPause)
{
    if (!isResident(player) && !residentsWith(player).empty() && player.timers(kind).empty())
        player.start({.kind = kind, .seconds = seconds});
}

// The last slot is left to the players.
void join(Player &leader, const Timer &)
{
    // Looked up when the timer ends, since the rally that started it may be over by then.
    const std::optional<Rally> rally = rallyLedBy(leader);
    if (!rally)
        return;
    // What is still free: each army takes one slot and as much room as it has healthy troops.
    std::int64_t slots = rallySlots(leader), room = rally->capacity();
    for (const Army &army : armiesOf(leader.world, *rally)) {
        --slots;
        room -= healthyTroops(army);
    }
    // More than one free slot is needed, which also keeps the division below from dividing by
    // zero. With 3 slots and room for 90000 left, the resident's band is held to 30000.
    if (slots > 1)
        sendNearest(leader, [&](Player &resident) {
            return joinRally(resident, rally->id(), {}, bandOf(resident, room / slots));
        });
}

void guard(Player &host, const Timer &)
{
    // One army standing for this host is enough, whoever sent it. The host is compared because the
    // list also holds what he sent to others.
    if (!std::ranges::count(reinforcementsOf(host), host.id, &Army::host))
        sendNearest(host, [&](Player &resident) {
            // Asks for half of the embassy's room at most, so the other half stays open.
            return reinforce(resident, host.id, bandOf(resident, embassyRoom(host) / 2));
        });
}

// The strongest in reach that his band and one more can beat. Those that wander by are left to the players.
int rallyOnAMonster(Player &resident)
{
    // Reach goes both ways from his city, so a square of 21 by 21 tiles is searched.
    constexpr int Reach = 10, Bands = 2; // tiles; as strong as his
    const MapPoint home = homeOf(resident.world, resident.id);
    const Survey kingdom(resident.world);
    // Putting the band together already fills up his troops at home, even if no target is found
    // afterwards.
    const TroopCounts band = bandOf(resident);
    std::int64_t strongest = 0;
    MapPoint target;
    for (int x = -Reach; x <= Reach; ++x)
        for (int y = -Reach; y <= Reach; ++y) {
            // Places beyond the edge get an empty Tile, so the survey isn't asked for them.
            const MapPoint place = home + MapPoint(x, y);
            const Tile tile = place.isOnMap() ? kingdom.tileAt(place) : Tile();
            // Monsters that are already under attack or have progress are passed over. The tile's
            // own marks are tested first, so checkTarget runs just for what is left.
            if (tile.cate() != int(Block_Monster) || tile.has_progress() || !tile.atklist().empty() ||
                checkTarget(resident, tile) != Err_None)
                continue;
            const std::int64_t power = BattleRules::packPower(*WorldMapLT::monster(tile.blockid()));
            // Both comparisons are strict: a band of power 1000 takes a pack of up to 1999, and of
            // equally strong packs the first one found stays.
            if (power > strongest && power < Bands * powerOf(band)) {
                strongest = power;
                target = place;
            }
        }
    // A strongest of 0 means that target was never set. The error then lets sendNearest try the
    // next resident.
    return strongest ? openRally(resident, {}, band, target, HuntWaits) : int(Err_MapPoint_Target);
}

void hunt(Player &player, const Timer &)
{
    // While one of the resident allies leads a rally, no other is called; the next hunt needs a
    // new timer.
    const auto leadsOne = [](const Player *resident) { return rallyLedBy(*resident).has_value(); };
    if (std::ranges::none_of(residentsWith(player), leadsOne))
        sendNearest(player, rallyOnAMonster);
}

// The aim alone doesn't tell a threat, so the army must also be of one of the two battle kinds.
bool threatensCity(const Army &army)
{
    const auto kind = BattleQueue_Cate(army.cate());
    return army.aim() == int(Block_City) &&
           (kind == BattleQueue_Battle || kind == BattleQueue_AllianceBattle);
}

void comradesSeeArmy(World &world, const Army &army)
{
    // The host may be no player at all, in which case find gives null and nobody is warned.
    if (Player *host = world.find(army.host()); host && threatensCity(army))
        soon(*host, Guarding);
    // Every army seen with a rally that hasn't begun starts the leader's timer again, so further
    // residents can follow one by one.
    for (const Rally &rally : allRallies(world))
        if (rally.id() == army.rally() && !rally.begun())
            soon(*world.find(rally.leader()), Joining);
}

// Who reinforces an ally has the favour returned.
void comradesHear(Player &player, const Deed &deed)
{
    if (deed.kind == Deed::Reinforced)
        soon(player, Guarding);
    // Both deeds wait the longer BeforeTheHunt, and a player who may not rally yet gets no hunt.
    if ((deed.kind == Deed::LoggedIn || deed.kind == Deed::JoinedAlliance) && mayRally(player))
        soon(player, Hunting, BeforeTheHunt);
}
}

// Gives the troops that a share of the resident's power stands for, and makes sure that he has
// them at home before an order takes them.
TroopCounts muster(Player &resident, double share)
{
    const TroopCounts home = troopsAtHome(resident);
    TroopCounts wanted, missing;
    for (const Squad &squad : Settler::ofPower(resident.count(POWER)).troops(share)) {
        wanted[squad.troop] = squad.count;
        // Just the shortfall is added: if 500 are wanted and 350 are at home, he gains 150. With
        // 700 at home the maximum keeps it at 0 and the surplus stays.
        missing[squad.troop] = std::max<std::int64_t>(0, squad.count - valueIn(home, squad.troop));
    }
    gainTroops(resident, missing);
    return wanted;
}

// Half of what his power stands for, or less if the room is smaller.
TroopCounts bandOf(Player &resident, std::int64_t room)
{
    // The first muster measures the half, the second scales it down. If the half is 20000 troops
    // and the room 5000, the share becomes 0.125; with room for 50000 it stays at 0.5.
    std::int64_t half = 0;
    for (const auto &[troop, count] : muster(resident, 0.5))
        half += count;
    return muster(resident, 0.5 * std::min(1.0, double(room) / double(half)));
}

// The timer kinds must be the same constants that soon is given, or a timer would end without its
// handler.
void comradeRules(Handlers &on)
{
    on.timer(Joining, join);
    on.timer(Guarding, guard);
    on.timer(Hunting, hunt);
    on.add(ArmyWatcher{comradesSeeArmy});
    on.deeds(comradesHear);
}
