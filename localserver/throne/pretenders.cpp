// Whom no player keeps from it, one of the kingdom's own alliances, takes the throne towards the end of a
// war. What is left of its guard serves him.
#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/pace.h"
#include "localserver/map/Kingdom.h"
#include "localserver/throne/WarTables.h"
#include "localserver/throne/war.h"
#include <algorithm>
#include <vector>

namespace
{
// Gives the kingdom's residents a part in the war. beginWar sets the claim timer through
// awaitPretenders, and when it fires claim puts one resident leader's army on a throne that nobody
// holds. Meanwhile pretendersFight raises the residents' kills as the war goes on, and beginPeace
// calls it a last time while the war still counts as running.
constexpr const char *Claim = "residents claim the throne";

void claim(World &world, const Timer &)
{
    std::vector<Player *> leaders;
    for (const auto &alliance : alliancesByPower(world))
        if (Player *leader = world.find(alliance.presidentid()); leader && isResident(*leader))
            leaders.push_back(leader);
    // The timer is not stopped when a war ends early, so the running flag has to be checked here.
    if (leaders.empty() || !throneWar(world).running() || siteOf(world, Throne).occupant())
        return;
    Player &pretender = *world.oneOf(leaders);
    Army army = drawUp(pretender, {}, bandOf(pretender), BattleQueue_Battle);
    // The troops leave the leader's city and stand at the throne at once, without march or battle.
    // storm is not called, so the throne's guards keep their numbers.
    takeFromCity(pretender, army);
    write(*army.mutable_target(), placeOfSite(Throne));
    stay(world, std::move(army), Army::STAYS);
}
}

void pretendersFight(World &world)
{
    constexpr double Armies = 2; // that the keenest of them send
    if (!throneWar(world).running())
        return;
    // With 1800 of 7200 seconds left, fought is 0.75. A resident with 1000 troops and a bent of
    // 0.5 then stands at 2 * 1000 * 0.5 * 0.75 = 750 kills.
    const double left = double(world.timeInfo(throneWar(world).timeid()).remaining()),
                 fought = 1 - left / double(warTables().schedule.WarInterval);
    auto &kills = *world.state<saved::ThroneWar>().mutable_kills();
    for (const auto &[id, player] : world.everybody())
        if (isResident(*player) && allianceOf(*player)) {
            double troops = 0;
            for (const Squad &squad : Settler::ofPower(player->count(POWER)).troops(1))
                troops += double(squad.count);
            // The figure is a total, not an addition, so repeated runs don't pile up. Taking the
            // larger keeps kills from real battles and lets no tally fall.
            kills[id] =
                std::max(kills[id], std::int64_t(Armies * troops * bentFor(*player, Throne) * fought));
        }
}

void awaitPretenders(World &world, std::int64_t seconds)
{
    // Leaves a single claim waiting, even if an earlier war was cut short.
    for (const Timer &former : world.timers(Claim))
        world.forget(former.id());
    world.start({.kind = Claim, .seconds = seconds});
}

void pretenderRules(Handlers &on)
{
    on.timer(Claim, claim);
    on.every(10 * ONE_MINUTE_SEC, pretendersFight);
}
