// Whom no player keeps from it, one of the kingdom's own alliances, takes the throne towards the end of a
// war. What is left of its guard serves him.
#include "game/core/messageParts.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/throne/war.h"

namespace
{
constexpr const char *Claim = "residents claim the throne";

void claim(World &world, const Timer &, bool)
{
    std::vector<Player *> leaders;
    for (const auto &alliance : alliancesByPower(world))
        if (Player *leader = world.find(alliance.presidentid()); leader && isResident(*leader))
            leaders.push_back(leader);
    if (leaders.empty() || !throneWar(world).running() || siteOf(world, Throne).occupant())
        return;
    Player &pretender = *leaders[std::size_t(world.dice(int(leaders.size())))];
    Army army = drawUp(pretender, {}, bandOf(pretender), BattleQueue_Battle);
    takeFromCity(pretender, army);
    write(*army.mutable_target(), placeOfSite(Throne));
    stay(world, std::move(army), Army::STAYS);
}
}

void awaitPretenders(World &world, std::int64_t seconds)
{
    for (const Timer &former : world.timers(Claim))
        world.forget(former.id());
    world.start({.kind = Claim, .seconds = seconds});
}

void pretenderRules(Handlers &on)
{
    on.timer(Claim, claim);
}
