// War and peace take turns. Whose alliance holds the throne when a war ends is king until the next one.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/chat.h"
#include "localserver/map/map.h"
#include "localserver/throne/WarTables.h"
#include "localserver/throne/war.h"
#include <set>
#include <string>

namespace
{
// Alternates war and peace on a single period timer. periodEnded looks at the running flag and
// calls beginWar or endWar, and both set the next timer through beginPeriod; foundThrone starts
// the first peace. The switches use the same steps, so a forced change leaves the same state as a
// timed one. throneWar, siteOf and changeSite give the other throne code its access to the saved
// war.
constexpr const char *Period = "throne period", *Warning = "throne warning";
constexpr int WarningTime = 300;     // seconds before a war
constexpr int PretendersTime = 1800; // before its end

void sendTimeToWar(Player &player)
{
    constexpr std::int64_t NoneAhead = -1;
    const saved::ThroneWar &war = throneWar(player.world);
    // Only in peace does the period timer count down to a war; during one, or before the first
    // period, -1 is sent.
    const std::int64_t seconds =
        war.running() || !war.timeid() ? NoneAhead : player.world.timeInfo(war.timeid()).remaining();
    player.send(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONEWAR_LEFT_BACK,
                [seconds](CommandMessage &body) { body.WriteInt(seconds); });
}

void tellOfPeriod(World &world)
{
    tellOfThrone(world);
    for (const auto &[id, player] : world.everybody())
        sendTimeToWar(*player);
}

void beginPeriod(World &world, bool war)
{
    // A period cut short by a switch leaves its timers behind; unless forgotten, they would end or
    // announce the next one at the wrong time.
    for (const char *kind : {Period, Warning})
        for (const Timer &timer : world.timers(kind))
            world.forget(timer.id());
    const WarTables::Schedule &schedule = warTables().schedule;
    const std::int64_t seconds = war ? schedule.WarInterval : schedule.ProtectionInterval;
    // Only the flag and the timer change here. Sites and tallies outlast the war, and
    // sendWarRewards runs after this.
    auto &state = world.state<saved::ThroneWar>();
    state.set_running(war);
    state.set_timeid(world.start({.kind = Period, .seconds = seconds}));
    // A peace of 86400 seconds gives its warning after 86100.
    if (!war)
        world.start({.kind = Warning, .seconds = seconds - WarningTime});
}

void beginWar(World &world)
{
    endReign(world);
    // Wipes the last war's sites and tallies. The period, the guards and the camps must be set up
    // after this, as they write to the same state.
    world.state<saved::ThroneWar>().Clear();
    beginPeriod(world, true);
    // In a war of 7200 seconds the pretenders come after 5400.
    awaitPretenders(world, warTables().schedule.WarInterval - PretendersTime);
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        postGuards(world, int(building.BlockID));
    guardiansReturn(world);
    tellOfPeriod(world);
}

void beginPeace(World &world, Player *king)
{
    // Read before beginPeriod clears the flag. Crowning someone in the midst of peace must not
    // give out war rewards again.
    const bool fought = throneWar(world).running();
    // Needs the war's flag and timer, so it has to run before beginPeriod replaces them.
    pretendersFight(world);
    beginPeriod(world, false);
    guardiansLeave(world);
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        for (const Army &garrison : garrisonsOf(world, int(building.BlockID)))
            sendHome(world, garrison);
    if (fought)
        sendWarRewards(world);
    // Without a king the throne stays empty until the next war.
    if (king)
        crown(*king, warTables().schedule.ProtectionInterval);
    tellOfPeriod(world);
}

void endWar(World &world)
{
    // Must be read before beginPeace sends the garrisons home, for the throne loses its occupant
    // when they leave. If the alliance's president is not found, nobody is crowned.
    const std::int64_t winner = siteOf(world, Throne).occupant();
    beginPeace(world, winner ? world.find(allianceRecord(world, winner).presidentid()) : nullptr);
}

void periodEnded(World &world, const Timer &)
{
    throneWar(world).running() ? endWar(world) : beginWar(world);
}

// A new kingdom begins in peace.
void foundThrone(World &world)
{
    // Runs daily, but once a first period has begun there is a timer id and nothing more happens.
    if (throneWar(world).timeid())
        return;
    beginPeriod(world, false);
    tellOfPeriod(world);
}

// --- Switches

void switchWar(World &world, std::int64_t on)
{
    // Any value but 0 asks for war; asking for what already prevails changes nothing.
    if (bool(on) != throneWar(world).running())
        on ? beginWar(world) : endWar(world);
}

// Whatever the war says.
void crownPlayer(Player &player)
{
    // Ends a running war, or starts the peace anew at full length.
    beginPeace(player.world, &player);
}
}

const saved::ThroneWar &throneWar(const World &world)
{
    return world.state<saved::ThroneWar>();
}

// A site without an entry reads as an empty default: no occupant, no guards, not manned. Reading
// does not create one, whereas changeSite does.
const ThroneSite &siteOf(const World &world, int id)
{
    const auto &sites = throneWar(world).sites();
    return sites.contains(id) ? sites.at(id) : ThroneSite::default_instance();
}

ThroneSite &changeSite(World &world, int id)
{
    return (*world.state<saved::ThroneWar>().mutable_sites())[id];
}

// Throws for an id without a position, so an id sent by a player has to be checked first, as
// payScouts does.
MapPoint placeOfSite(int id)
{
    return WorldMapLT::getThronePos(id).value();
}

void tellOfThrone(const World &world)
{
    std::set<MapPoint> tiles;
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        tiles.insert(building.Pos);
    for (const ThroneNpc &camp : WorldMapLT::throneGuards())
        tiles.insert(camp.Pos);
    tellOfTiles(world, tiles);
}

// Err_None is zero, so callers can treat the result as a yes or no.
int refusalOfWar(const Player &player)
{
    if (!throneWar(player.world).running())
        return Err_No_War;
    return allianceOf(player) ? Err_None : Err_War_Needs_Alliance;
}

void periodRules(Handlers &on)
{
    on.every(ONE_DAY_SEC, foundThrone);
    on.timer(
        Period, periodEnded, +[](World &world, const Timer &) { tellOfPeriod(world); });
    on.timer(
        Warning, +[](World &world, const Timer &) {
            announce(world, Chat_Throne_Begin, std::to_string(WarningTime));
        });
    on.on(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONEWAR_LEFT, sendTimeToWar);
    on.trouble("war", switchWar);
    on.trouble("crown", crownPlayer);
}
