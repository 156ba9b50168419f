// How each alliance has fought, and its places in the kingdom.
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include <algorithm>
#include <vector>

namespace
{
using Battles = tutorial::AllianceBattleInfoPB;

// Works out the places of alliances anew for each request and stores none of them.
// countForAlliance adds to the battle totals in an alliance's commons; standings joins those
// totals with the alliance records, and withPlaces measures one alliance against all.
struct Standing {
    tutorial::AllianceInfoPB record;
    Battles battles;

    // No defeats count as one, which avoids a division by zero: 7 victories give 7 with either 0
    // or 1 defeats.
    double ratio() const
    {
        return double(battles.battlewin()) / double(std::max<std::int64_t>(1, battles.battlelost()));
    }
};

std::vector<Standing> standings(const World &world)
{
    const auto &commons = world.state<saved::Commons>().byalliance();
    std::vector<Standing> all;
    for (const auto &record : alliancesByPower(world))
        all.push_back({record, valueIn(commons, record.aid()).battles()});
    return all;
}

Battles withPlaces(const Standing &own, const std::vector<Standing> &all)
{
    const auto placeBy = [&](auto measure) {
        // One more than the number of those strictly better, so equals share a place: 90, 70, 70
        // and 40 kills give places 1, 2, 2 and 4. The alliance itself is in the list but never
        // beats its own figure.
        return 1 + int(std::ranges::count_if(
                       all, [&](const Standing &other) { return measure(other) > measure(own); }));
    };
    Battles battles = own.battles;
    battles.set_powerrank(placeBy([](const Standing &one) { return one.record.power(); }));
    battles.set_troopkilledrank(placeBy([](const Standing &one) { return one.record.kills(); }));
    battles.set_attackrank(placeBy([](const Standing &one) { return one.battles.attack(); }));
    battles.set_citydestroyrank(placeBy([](const Standing &one) { return one.battles.citydestroy(); }));
    battles.set_battlewinrank(placeBy([](const Standing &one) { return one.battles.battlewin(); }));
    battles.set_ratiorank(placeBy([](const Standing &one) { return one.ratio(); }));
    return battles;
}

Battles statisticsOf(Player &player, const Battles &request)
{
    const std::vector<Standing> all = standings(player.world);
    Battles reply;
    for (const Standing &standing : all)
        if (standing.record.aid() == request.allianceid())
            reply = withPlaces(standing, all);
    // Set in any case, so an unknown alliance gets a reply with its id and no figures.
    reply.set_allianceid(request.allianceid());
    return reply;
}
}

void countForAlliance(Player &player, const Fought &fought)
{
    // Battles without an alliance are not kept for one he joins later.
    if (!allianceOf(player))
        return;
    Battles &battles = *changeCommons(player).mutable_battles();
    battles.set_attack(battles.attack() + fought.attacks);
    battles.set_battlewin(battles.battlewin() + fought.won);
    battles.set_battlelost(battles.battlelost() + fought.lost);
    battles.set_citydestroy(battles.citydestroy() + fought.cities);
}

void statisticsRules(Handlers &on)
{
    // Adds only the city; the attack and its outcome are not counted here.
    on.deed(Deed::CityBeaten, [](Player &victor) { countForAlliance(victor, {.cities = 1}); });
    on.on(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_BATTLEINFO, statisticsOf);
}
