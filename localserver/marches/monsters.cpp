/*
 * Runs hunts on monster tiles. monsterRefuses checks the level; hunt then builds the pack from its
 * table row and the life it has left, and fights it with the whole group of armies. A win clears
 * the tile and rewards the players among the attackers, while a defeat may leave the pack weakened
 * for the next hunt. Festival monsters need no army and are taken by an order.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/goods/CostRules.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/Handlers.h"
#include "localserver/chests/chests.h"
#include "localserver/events/events.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/land.h"
#include "localserver/marches/Fight.h"
#include "localserver/marches/warrior.h"
#include "localserver/tutorial/tutorial.h"
#include <algorithm>
#include <cmath>
#include <vector>

namespace
{
int monsterRefuses(const Player &player, const Tile &tile)
{
    const WorldTileRow *monster = WorldMapLT::monster(tile.blockid());
    if (!monster)
        return Err_Target_Closed;
    // Who has beaten level 4 may attack 5, but not 6.
    return monster->Lv > beatenLevel(player) + 1 ? Err_Monster_Level : Err_None;
}

std::vector<Squad> packOf(const WorldTileRow &monster, double life)
{
    std::vector<Squad> squads;
    // Rounded up: a quarter of 10 men makes 3, and a kind doesn't vanish while any life is left.
    for (const IdValue &troop : monster.Troop)
        squads.push_back({troop.id, 1, std::int64_t(std::ceil(troop.value * life))});
    return squads;
}

// The share of its troops that still stand.
double standing(const Fighter &pack)
{
    double before = 0, after = 0;
    for (const Squad &squad : pack.squads) {
        before += double(squad.count);
        after += double(squad.survivors());
    }
    return after / before;
}

// One of its resources for certain, and each of its things with luck.
PairList spoilsOf(World &world, const WorldTileRow &monster)
{
    const auto resources = std::ranges::count_if(monster.Reward, [](const ObjectResult &reward) {
        return std::ranges::count(ResTypeID, reward.key) > 0;
    });
    const int certain = world.dice(int(resources));
    PairList spoils;
    // place runs over the whole list while certain is drawn from the number of resources, so the
    // resources have to stand first in Reward. The others still have their chance.
    for (int place = 0; const ObjectResult &reward : monster.Reward)
        if (place++ == certain || world.chance() < reward.rate)
            spoils.push_back({reward.key, reward.value});
    return todaysGain(world, Kill_Monster, std::move(spoils));
}

// Resources are carried home; things lie in the bag at once.
void reward(Player &player, Army &army, Fighter &fighter, const WorldTileRow &monster)
{
    // Rolled once, as the same spoils are paid out and listed in the loot. The load is added to
    // the fight's own army, so this has to happen before fight.end.
    const PairList spoils = spoilsOf(player.world, monster);
    for (const IdValue &part : spoils)
        if (std::ranges::count(ResTypeID, part.id))
            (*army.mutable_load())[part.id] += std::int64_t(part.value);
        else
            player.change(part.id, std::int64_t(part.value), int(BattleSys));
    // The best first: the phone has room for six.
    PairList won = winChest(player, monster.Lv);
    for (const PairList &more : {grantFirstSpoils(player), fighter.loot, spoils})
        won = CostRules::MergeCond(std::move(won), more);
    fighter.loot = std::move(won);
    recordMonster(player, int(monster.BlockID), monster.Lv);
}

void hunt(World &world, std::vector<Army> armies, const Tile &tile)
{
    const WorldTileRow &monster = *WorldMapLT::monster(tile.blockid());
    const MapPoint point(tile.point());
    const double life = tile.has_progress() ? tile.progress() : 1;
    Fight fight(world, std::move(armies), tile);
    fight.defend(monsterFighter(monster.BlockID, packOf(monster, life)));
    for (Fighter &army : fight.battle.attack.armies)
        army.woundedShare = 1; // a hunt costs healing, not men, as far as there are beds
    if (fight.run()) {
        clearTile(world, point);
        // attackers and attack.armies run in parallel, so one index names the same army in both.
        for (std::size_t i = 0; i < fight.attackers.size(); ++i)
            if (Player *hunter = world.find(fight.attackers[i].owner()))
                reward(*hunter, fight.attackers[i], fight.battle.attack.armies[i], monster);
    } else if (tile.has_progress()) {
        // The share counts from what stood before this fight: 0.6 of a pack at 0.5 leaves 0.3,
        // which packOf applies to the full numbers next time.
        setLife(world, point, life * standing(fight.battle.defence.armies.front()));
    }
    fight.end(BattleQueue_MonsterBack);
}

// A festival's monster is caught by a tap.
int seize(Player &player, const tutorial::MapDataPB &order)
{
    const MapPoint point(order.point());
    // A point off the map isn't looked up. The id is kept, as the tile is cleared before the deed
    // is told.
    const int monster = point.isOnMap() ? Kingdom::tileAt(player.world, point).blockid() : 0;
    if (ItemLibClassify::GetCateIDOID(monster) != MONSTER_ACTIVITY_BLOCK)
        return Err_MapPoint_Target;
    clearTile(player.world, point);
    player.did({Deed::MonsterBeaten, monster});
    return Err_None;
}
}

void monsterRules(Handlers &on)
{
    on.add(Target{.tile = Block_Monster, .refuses = monsterRefuses, .reached = hunt});
    on.order(CMD_WORLD_MAP_MODULE, CTS_SEIZE_ACTIVITY_MONSTER, seize);
}
