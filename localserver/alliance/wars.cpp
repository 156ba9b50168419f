// What the war hall shows of the rallies, and the slots that their leaders open.
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/rules/alliance/AllianceRules.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/rules.h"
#include "localserver/player/player.h"
#include "localserver/troops/troops.h"
#include <optional>
#include <vector>

namespace
{
// 0 for what is nobody's, and for the kingdom's settlers.
std::int64_t allianceOfRuler(const World &world, std::int64_t id)
{
    // A tile without an owner is looked up here as well, so a missing player is an ordinary case
    // and not an error.
    const Player *ruler = world.find(id);
    return ruler ? allianceOf(*ruler) : 0;
}

void describeTarget(tutorial::DeclareSidePB &target, const World &world, const Tile &tile)
{
    target.set_playerid(tile.playerid());
    target.set_aid(allianceOfRuler(world, tile.playerid()));
    target.set_blockid(tile.blockid());
    target.set_blockcate(tile.cate());
    *target.mutable_point() = tile.point();
    *target.mutable_city() = tile.cityid();
}

// Once it marches, nothing is left of its wait.
tutorial::DeclarationRecord recordFor(const Player &reader, const Rally &rally)
{
    const World &world = reader.world;
    tutorial::DeclarationRecord war;
    war.set_declareid(rally.id());
    war.mutable_atkdata()->set_playerid(rally.leader());
    war.mutable_atkdata()->set_aid(allianceOfRuler(world, rally.leader()));
    *war.mutable_atkdata()->mutable_point() = rally.out();
    // The target is read from the map each time, so the record shows who holds the tile now, not
    // who held it when the rally was called.
    describeTarget(*war.mutable_defdata(), world, Kingdom::tileAt(world, MapPoint(rally.target())));
    if (!rally.begun())
        *war.mutable_timeinfo() = world.timeInfo(rally.timeid());
    // Must follow the copy above, since it builds on the remaining time. For a rally that has
    // begun nothing was copied, remaining is 0, and the end is the present moment.
    war.mutable_timeinfo()->set_endtime(serverTimeText(world.now() + double(war.timeinfo().remaining())));
    war.set_maxcapacity(rally.capacity());
    // The leader is dereferenced without a test here, so a rally may not outlive its leader in the
    // world.
    war.set_maxarmycount(rallySlots(*world.find(rally.leader())));
    for (const Army &army : armiesFor(reader, rally)) {
        auto &entry = *war.add_armylist();
        entry.set_playerid(army.owner());
        entry.set_troopcount(healthyTroops(army));
        // Armies still on their way to the rally get a time of arrival. The rally's own army is
        // excepted, because its march is the attack itself.
        if (army.doing() == Army::MARCHES && army.id() != rally.army())
            *entry.mutable_timeinfo() = world.timeInfo(army.timeid());
    }
    return war;
}

// The leader can add a slot only while the rally still waits and has fewer than MaxHelpSlot. He
// pays after these checks.
int openSlot(Player &player, const tutorial::OpenAllianceHelpPB &)
{
    const std::optional<Rally> rally = rallyLedBy(player);
    const int slots = rallySlots(player);
    if (!rally || rally->begun() || slots >= MaxHelpSlot)
        return Err_COND_NOT_ENOUGH;
    // The price depends on how many slots there are already, so it has to be read before addSlot
    // raises the number.
    const std::int64_t banners = AllianceRules::GetOpenHelpSlotItemCount(slots);
    if (!player.pay({{RallyBanner, double(banners)}}))
        return Err_Not_Enough;
    addSlot(player, *rally);
    // Sent after the slot was added, so that the leader's list shows the new count.
    sendWars(player);
    return Err_None;
}

// The first of the server's own people who can.
void rallyAgainst(Player &target)
{
    constexpr std::int64_t Few = 100;
    const MapPoint city = homeOf(target.world, target.id);
    // openRally is an attempt with an effect, not a mere test: the first success ends the search,
    // so at most one rally starts. Testing for residents first keeps real players from being made
    // to rally. If nobody can, nothing happens.
    for (const auto &[id, player] : target.world.everybody())
        if (isResident(*player) && openRally(*player, {}, {{Militia, Few}}, city, RallyTimes[0]) == Err_None)
            return;
}
}

// The cities of attacked members come along: their rows tell how full the embassy is. Who can't open the war
// hall yet has no use for any of it.
void sendWars(Player &player)
{
    // 0 stands both for a player without an alliance and for one who may not rally yet. Either way
    // the loop below is skipped and an empty list is sent.
    const std::int64_t aid = mayRally(player) ? allianceOf(player) : 0;
    tutorial::DeclareBattleListDB wars;
    for (const Rally &rally : aid ? allRallies(player.world) : std::vector<Rally>()) {
        const tutorial::DeclarationRecord war = recordFor(player, rally);
        // The attacker's side is tested first, so a rally appears in one list at most. Since aid
        // isn't 0 in here, targets that belong to no alliance never match.
        if (war.atkdata().aid() == aid) {
            *wars.add_declarelist() = war;
        } else if (war.defdata().aid() == aid) {
            *wars.add_bedeclarelist() = war;
            sendRecord(player, *player.world.find(war.defdata().playerid()));
        }
    }
    player.send(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, wars);
}

void warRules(Handlers &on)
{
    // Offers this rally as a trouble under the name "rally", next to the two requests that the
    // phone can make.
    on.trouble("rally", rallyAgainst);
    on.on(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_DECLARE_BATTLE_DATA, sendWars);
    on.order(CMD_ALLIANCE_MEMBER_MODULE, CTS_OPEN_ALLIANCE_HELP, openSlot);
}
