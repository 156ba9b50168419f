/*
 * Finds the rule for a kind of tile and applies it at both ends of a march. checkTarget tells
 * whether a player may go against a tile; attack stamps the army with the kind of tile and the
 * owner it is sent against, starts the march and warns that owner. On arrival reachTarget compares
 * those stamps with the tile as it is now, and either hands the armies to the target's reached
 * function or sends them home.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/mail/mail.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/rules.h"
#include "localserver/reports/reports.h"
#include <vector>

namespace
{
bool isOpenGround(int cate)
{
    return cate == int(Block_Ldle) || cate == int(Block_BeStationed);
}

// Settlers take nothing from a player unless they have set out to.
bool givesWay(const World &world, const Army &army, const Tile &tile)
{
    const auto isWanted = [&](const Army &other) {
        return world.find(other.owner()) && MapPoint(other.target()) == MapPoint(tile.point());
    };
    // A host of 0 means that the army was sent against a tile nobody held. It then yields to an
    // owner, to a player's army bound for the same tile and to a rally against it.
    return !army.host() && (tile.playerid() || !armiesWhere(world, isWanted).empty() ||
                            isRalliedAgainst(world, MapPoint(tile.point())));
}

// Why an army that has arrived must turn round: an ErrDefine code.
int refusalThere(const World &world, const Army &army, const Tile &tile)
{
    const Player *owner = world.find(army.owner());
    if (!targetOf(tile) || !isStillItsAim(army, tile) || (!owner && givesWay(world, army, tile)))
        return Err_MapPoint_Target;
    // A shield that was raised meanwhile doesn't keep it from camping, but from fighting.
    const int refusal = owner ? checkTarget(*owner, tile) : Err_None;
    return refusal == Err_Self_Protected && tile.cate() == int(Block_Ldle) ? Err_None : refusal;
}
}

bool isStillItsAim(const Army &army, const Tile &tile)
{
    if (tile.cate() == int(Block_City)) // which may have moved aside by one tile, and still cover this one
        return army.aim() == tile.cate() && army.host() == tile.playerid() && tile.blockord() == 1;
    // Block_Ldle and Block_BeStationed count as the same aim, so a change from one to the other
    // doesn't turn the army round by itself.
    return army.aim() == tile.cate() || (isOpenGround(army.aim()) && isOpenGround(tile.cate()));
}

const Target *targetOf(const Tile &tile)
{
    const auto &targets = handlers().all<Target>();
    return findBy(targets, MapBlockCate(tile.cate()), &Target::tile);
}

int checkTarget(const Player &player, const Tile &tile)
{
    const Target *target = targetOf(tile);
    if (!target)
        return Err_Target_Closed;
    if (const Player *owner = player.world.find(tile.playerid());
        owner && (owner == &player || areAllies(player, *owner)))
        return Err_Target_Ally;
    if (const int refusal = target->refuses ? target->refuses(player, tile) : Err_None)
        return refusal;
    // Monsters and resources without an owner can be attacked from under a peace shield.
    const bool peaceful =
        tile.cate() == int(Block_Monster) || (tile.cate() == int(Block_Resources) && !tile.playerid());
    return !peaceful && enjoys(player, PropertyAdditionID::WarFreeBuff) ? Err_Self_Protected : Err_None;
}

void attack(World &world, Army army, const Tile &tile, BattleQueue_Cate kind)
{
    // Read before march is called, while the army's target is still the place it starts from.
    const MapPoint from(army.target()), to(tile.point());
    army.set_cate(int(kind));
    army.set_aim(tile.cate());
    army.set_host(tile.playerid());
    march(world, army, kind, to, moveTime(world, army, from, to));
    // Looked up again, so that the warning shows the army as the world holds it after march.
    warnTarget(world, *findArmy(world, army.id()));
}

void warnTarget(const World &world, const Army &army)
{
    Player *owner = world.find(army.host());
    if (!owner || army.ishidden())
        return;
    const MapPoint from(army.out());
    std::vector fighters{fighterOf(world, army)};
    // Armies waiting there are shown only if they share its rally.
    for (const Army &ally : armiesAt(world, from, Army::WAITS))
        if (ally.rally() == army.rally())
            fighters.push_back(fighterOf(world, ally));
    sendAlert(*owner, fighters, from, MapPoint(army.target()));
}

void reachTarget(World &world, std::vector<Army> armies)
{
    // The first army speaks for the whole rally: one refusal sends all of them home, the first
    // told why it turned round and the others that the rally is off.
    const Army &first = armies.front();
    const Tile tile = Kingdom::tileAt(world, MapPoint(first.target()));
    const int refusal = refusalThere(world, first, tile);
    if (refusal == Err_None)
        return targetOf(tile)->reached(world, std::move(armies), tile);
    for (const Army &army : armies) {
        if (Player *owner = world.find(army.owner()))
            (&army == &first ? sendTurnedRound : sendRallyOff)(*owner, MapPoint(tile.point()), refusal);
        sendHome(world, army);
    }
}
