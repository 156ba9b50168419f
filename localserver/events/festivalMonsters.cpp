/*
 * Sets monsters around the cities of connected players while the monster festival runs and one of
 * its time windows is open. release looks regularly, takes the time left from windowLeft and hands
 * it to surround as the monsters' lifetime. A mark saved with each player keeps him from getting a
 * second flock in the same window. Whoever beats such a monster is paid through the deeds that are
 * heard here.
 */
#include "game/core/constants/items.h"
#include "game/core/constants/tiles.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/TimeText.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/map/land.h"
#include "proto/MiracleEventPB.pb.h"
#include <string>
#include <vector>

namespace
{
struct Window {
    std::string BeginTime, EndTime;

    void read(TableReader &cell)
    {
        cell("BeginTime", BeginTime).once()("EndTime", EndTime);
        // Unreadable times are reported when the table is read, because windowLeft uses the
        // converted values without checking them.
        if (!convertToSecondByTimeStr(BeginTime) || !convertToSecondByTimeStr(EndTime))
            cell.mistake("needs a date and a time");
    }
};
const Lookup<std::vector<Window>> windows([] { return readTable<Window>("L_ActivityMonster"); });

tutorial::acMonsterLiveTimeListPB windowsOfTheDay(const Player &)
{
    tutorial::acMonsterLiveTimeListPB list;
    for (const Window &window : *windows) {
        auto &record = *list.add_acmonsterinfolist();
        record.set_begintime(window.BeginTime);
        record.set_endtime(window.EndTime);
    }
    return list;
}

// Seconds until the window closes that is open now; 0 for none.
std::int64_t windowLeft(const World &world)
{
    const auto ofDay = [](const std::string &time) { return *convertToSecondByTimeStr(time, true); };
    const std::int64_t now = ofDay(serverTimeText(world.now()));
    for (const Window &window : *windows)
        if (ofDay(window.BeginTime) <= now && now < ofDay(window.EndTime))
            return ofDay(window.EndTime) - now;
    return 0;
}

void surround(Player &player, std::int64_t seconds)
{
    constexpr int Tries = 12, Reach = 6;
    const MapPoint city(std::as_const(player).city().mapblock().posinfo());
    // Shifts a coordinate by up to Reach either way: 13 possible throws, less 6.
    const auto aside = [&] { return player.world.dice(2 * Reach + 1) - Reach; };
    // A tile beyond the map uses up its try, so a city near the edge may get fewer than 12
    // monsters.
    for (int i = 0; i < Tries; ++i)
        if (const MapPoint tile = city + MapPoint(aside(), aside()); tile.isOnMap())
            placeOnTile(player.world, tile, FestivalMonster, seconds);
}

// They come around the city of everybody who plays, once a window.
void release(World &world)
{
    // 0 both when no festival runs and when no window is open, and then nobody gets any.
    const std::int64_t left = runningEvent(world, EventClass::MonsterFestival) ? windowLeft(world) : 0;
    const auto now = std::int64_t(world.now());
    for (const auto &[id, player] : world.everybody())
        if (left > 0 && player->toPhone &&
            std::as_const(*player).state<saved::MonsterHunt>().monstersuntil() <= now) {
            surround(*player, left);
            // now + left is the end of the window. Until then the following looks pass this player
            // over, and afterwards the mark has run out in time for the next window. Someone who
            // connects halfway through still gets his flock, for the time that remains.
            player->state<saved::MonsterHunt>().set_monstersuntil(now + left);
        }
}

void hearCatch(Player &player, const Deed &deed)
{
    if (deed.kind == Deed::MonsterBeaten && deed.subject == FestivalMonster)
        player.change(GIGOT, 1, int(BattleSys));
}
}

void festivalMonsterRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_REQUEST_ACTIVITYMONSTERINFO, windowsOfTheDay);
    on.every(10, release);
    on.deeds(hearCatch);
    // Brings a flock for 1200 seconds at any time, without a festival or window. It leaves the
    // saved mark alone, so the next window still brings its own.
    on.trouble(
        "flock", +[](Player &player) { surround(player, 20 * ONE_MINUTE_SEC); });
}
