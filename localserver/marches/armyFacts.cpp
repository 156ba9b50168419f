/*
 * Reads the stored armies without changing them: which there are, what one can carry or fight
 * with, where it lives and how the phones see it. Lookups hand out copies, and the list functions
 * go through armiesWhere, which scans all armies. Load and travel time build on bonusesOf.
 * showArmies writes marches and stays into a map tile, and the amount that showStaying puts there
 * for a field is what endGathering later reads.
 */
#include "engine/base/find.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/World.h"
#include "localserver/heroes/heroes.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/Fight.h"
#include "localserver/marches/marches.h"
#include "localserver/tutorial/tutorial.h"
#include <algorithm>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <vector>

namespace
{
void setOwner(tutorial::ArmyOwnerPB &record, const Army &army)
{
    record.set_armyid(army.id());
    record.set_playerid(army.owner());
    write(*record.mutable_cityid(), ObjectId(CityOnMap, army.owner()));
}

void addTroop(google::protobuf::RepeatedPtrField<tutorial::TroopEntryPB> &list, const Army::Troop &troop,
              std::int64_t count)
{
    // A kind that is all wounded is therefore missing from the healthy list, and the other way
    // round.
    if (count <= 0)
        return;
    tutorial::TroopEntryPB &entry = *list.Add();
    entry.set_troopid(int(troop.kind()));
    entry.set_lv(troop.level());
    entry.set_count(count);
}

// A throne can have several garrisons and gets a list entry for each. Elsewhere the tile has one
// holder, whose data is overwritten. A camp turns the tile into Block_BeStationed, the kind under
// which campRules takes attacks on it.
void showStaying(const World &world, const Army &army, Tile &tile)
{
    if (tile.has_thronedata()) {
        auto &garrison = *tile.mutable_thronedata()->add_thronearmydata();
        setOwner(garrison, army);
        for (const Army::Troop &troop : army.troops())
            addTroop(*garrison.mutable_troopdatalist(), troop, troop.count());
        return;
    }
    tile.set_playerid(army.owner());
    if (army.doing() == Army::STAYS) {
        tile.set_cate(int(Block_BeStationed));
        tile.set_blockid(CampOnMap);
        tile.clear_lastresource(); // a field may have grown back under it
        return setOwner(*tile.mutable_armyinfo(), army);
    }
    auto &gathering = *tile.mutable_gatherdata();
    setOwner(*gathering.mutable_armyinfo(), army);
    const auto &time = *gathering.mutable_timeinfo() = world.timeInfo(army.timeid());
    // With 900 of 3600 seconds left 0.75 is done, so of a maxgather of 1000 the tile shows 750.
    // The lower bound of 1 prevents a division by zero when there is no interval.
    const double done = 1 - double(time.remaining()) / double(std::max<std::int64_t>(1, time.interval()));
    gathering.set_maxgather(double(army.maxgather()));
    gathering.set_resource(double(army.maxgather()) * done);
    *gathering.mutable_resourcepoint() = army.target();
}

bool holdsTile(const Army &army)
{
    return army.doing() == Army::GATHERS || army.doing() == Army::STAYS;
}
}

// --- Which there are

std::optional<Army> findArmy(const World &world, std::int64_t id)
{
    // findIn points into the saved state; the copy keeps a caller's changes out of it until they
    // are stored with keep.
    const Army *army = findIn(world.state<saved::Armies>().armies(), id);
    return army ? std::optional(*army) : std::nullopt;
}

std::vector<Army> armiesWhere(const World &world, const std::function<bool(const Army &)> &isWanted)
{
    std::vector<Army> found;
    for (const auto &[id, army] : world.state<saved::Armies>().armies())
        if (isWanted(army))
            found.push_back(army);
    // A protobuf map has no fixed order, so the ids decide.
    std::ranges::sort(found, {}, &Army::id);
    return found;
}

std::vector<Army> armiesAt(const World &world, MapPoint point, Army::Doing doing)
{
    return armiesWhere(
        world, [=](const Army &army) { return army.doing() == doing && MapPoint(army.target()) == point; });
}

std::vector<Army> armiesOf(const Player &player)
{
    return armiesWhere(player.world, [&](const Army &army) { return army.owner() == player.id; });
}

google::protobuf::RepeatedPtrField<tutorial::ArmyInfoPB> armyRecords(const Player &player)
{
    google::protobuf::RepeatedPtrField<tutorial::ArmyInfoPB> records;
    for (const Army &army : armiesOf(player))
        *records.Add() = armyRecord(army);
    return records;
}

// --- What one is and can do

bool isReturning(const Army &army)
{
    return isReturning(BattleQueue_Cate(army.cate()));
}

std::int64_t healthyTroops(const Army &army)
{
    std::int64_t sum = 0;
    for (const Army::Troop &troop : army.troops())
        sum += troop.count();
    return sum;
}

BattleRules::Bonuses bonusesOf(const World &world, const Army &army)
{
    // The owner is looked up once and kept as a pointer, so the result is for use at once and not
    // for storing. Without a player behind the army each bonus is 0.
    return [owner = world.find(army.owner()), hero = ObjectId(army.hero())](int bonus) {
        return owner ? owner->bonus(bonus) + heroBonus(*owner, hero, bonus) : 0;
    };
}

double freeLoad(const World &world, const Army &army)
{
    ObjectCounts troops;
    for (const Army::Troop &troop : army.troops())
        troops.emplace_back(troop.kind(), troop.count());
    double load = BattleRules::load(bonusesOf(world, army), troops).total;
    // A unit of gold takes up GatherGoldRul of the load, other resources 1. Wounded men add no
    // capacity. An army that lost men may hold more than it can carry, which counts as 0 free.
    for (const auto &[resource, amount] : army.load())
        load -= double(amount) * (resource == GOLD ? GatherGoldRul : 1);
    return std::max(0.0, load);
}

// Kinds with no healthy men left are kept out of the fight. Without a player as owner the army
// fights as a settler's, and its hero isn't passed on.
Fighter fighterOf(const World &world, const Army &army)
{
    std::vector<Squad> squads;
    for (const Army::Troop &troop : army.troops())
        if (troop.count() > 0)
            squads.push_back({troop.kind(), troop.level(), troop.count()});
    const Player *owner = world.find(army.owner());
    if (!owner)
        return settlerFighter(world, army.owner(), std::move(squads));
    return playerFighter(*owner, std::move(squads), ObjectId(army.hero()));
}

// Player, guardians and settler are tried in this order; an unknown owner gets a default MapPoint.
MapPoint homeOf(const World &world, std::int64_t owner)
{
    if (const Player *player = world.find(owner))
        return MapPoint(player->city().mapblock().posinfo());
    if (const ThroneNpc *guardians = WorldMapLT::getThroneNPCData(owner))
        return guardians->Pos;
    const auto settler = Kingdom::settler(world, owner);
    return settler ? settler->city : MapPoint();
}

double moveTime(const World &world, const Army &army, MapPoint from, MapPoint to)
{
    const Player *owner = world.find(army.owner());
    if (owner && isOnFirstSteps(*owner))
        return FirstMarchTime;
    // The kind of march is the one that the army has now: sendHome asks before march sets the
    // homeward one. The kind of tile at the destination counts too.
    return BattleRules::moveTime(owner, bonusesOf(world, army), from, to, BattleQueue_Cate(army.cate()),
                                 ItemLibClassify::GetCateIDOID(Kingdom::tileAt(world, to).blockid()));
}

// --- As the phones see them

tutorial::ArmyInfoPB armyRecord(const Army &army)
{
    tutorial::ArmyInfoPB record;
    record.set_armyid(army.id());
    *record.mutable_heroid() = army.hero();
    record.set_herolv(army.herolv());
    // The repeated field keeps its messages in place, so the first reference survives the second
    // add.
    auto &healthy = *record.add_troopdata(), &wounded = *record.add_troopdata();
    healthy.set_state(int(TroopState::Troop_Idle));
    wounded.set_state(int(TroopState::Troop_Injured));
    for (const Army::Troop &troop : army.troops()) {
        addTroop(*healthy.mutable_troopdata(), troop, troop.count());
        addTroop(*wounded.mutable_troopdata(), troop, troop.wounded());
    }
    // Copied into a sorted map, so that the resources come in the order of their ids.
    for (const auto &[resource, amount] : std::map(army.load().begin(), army.load().end()))
        write(*record.add_resourcedata(), {resource, amount});
    return record;
}

tutorial::MarchRecord marchRecord(const World &world, const Army &army)
{
    tutorial::MarchRecord record;
    record.set_queueid(army.timeid());
    setOwner(*record.mutable_armyinfo(), army);
    record.set_cate(army.cate());
    *record.mutable_out() = army.out();
    *record.mutable_target() = army.target();
    *record.mutable_timeinfo() = world.timeInfo(army.timeid());
    record.set_declareid(army.rally());
    record.set_gathers(army.aim() == int(Block_Resources));
    return record;
}

std::set<MapPoint> tilesOfArmies(const World &world)
{
    // Covers both ends of each army, as showArmies fills both, and the targets of the rallies.
    std::set<MapPoint> tiles;
    for (const auto &[id, army] : world.state<saved::Armies>().armies())
        tiles.insert({MapPoint(army.out()), MapPoint(army.target())});
    for (const auto &[id, rally] : world.state<saved::Armies>().rallies())
        tiles.emplace(rally.target());
    return tiles;
}

void showArmies(const World &world, Tile &tile)
{
    const MapPoint point(tile.point());
    const auto touches = [point](const Army &army) {
        return MapPoint(army.out()) == point || MapPoint(army.target()) == point;
    };
    for (const Army &army : armiesWhere(world, touches)) {
        // A march is listed twice, under atklist where it goes and under battlelist where it set
        // out. An army that stays has both ends on one tile and appears once. On a city's tile
        // stays are left out, so the owner shown there isn't overwritten.
        const bool here = MapPoint(army.target()) == point;
        if (army.doing() == Army::MARCHES)
            *(here ? tile.add_atklist() : tile.add_battlelist()) = marchRecord(world, army);
        else if (here && holdsTile(army) && tile.cate() != int(Block_City))
            showStaying(world, army, tile);
    }
    showRallies(world, tile);
}

void sendOwnPoints(Player &player)
{
    tutorial::PlayerPointPB points;
    for (const Army &army : armiesOf(player))
        if (holdsTile(army))
            *points.add_pointlist() = army.target();
    player.send(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK, points);
}
