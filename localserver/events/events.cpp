#include "localserver/events/events.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/events/endings.h"
#include "localserver/events/events.pb.h"
#include "localserver/events/standings.h"
#include "localserver/queues/queues.h"
#include "localserver/shops/shops.h"

namespace
{
void foundKingdom(Player &player, Start)
{
    if (!std::as_const(player.world).state<saved::Events>().has_founded())
        player.world.state<saved::Events>().set_founded(std::int64_t(player.world.now()));
}

void turnCalendar(World &world)
{
    for (const auto &[id, player] : world.everybody())
        closeWhatIsOver(*player);
    closeEndedEvents(world);
    if (world.isCatchingUp()) // a phone holds all times against the clock that it is told
        return;
    const std::int64_t today = kingdomDay(world);
    if (std::as_const(world).state<saved::Events>().announcedday() == today)
        return;
    world.state<saved::Events>().set_announcedday(today);
    for (const auto &[id, player] : world.everybody()) {
        tellTime(*player); // days may have been skipped, and the phone holds the bonuses against its clock
        tellEvents(*player);
        tellBonuses(*player);
        tellFestivalShops(*player);
    }
}

// Midnight is the same for all, whenever the kingdom was founded.
void turnDay(World &world)
{
    if (std::as_const(world).state<saved::Events>().day() == world.today())
        return;
    world.state<saved::Events>().set_day(world.today());
    for (const auto &[id, player] : world.everybody())
        if (player->toPhone)
            player->did({Deed::PlayedOn});
}
}

void eventsRules(Handlers &on)
{
    on.newRole(foundKingdom);
    on.every(10, turnCalendar);
    on.every(10, turnDay);
}
