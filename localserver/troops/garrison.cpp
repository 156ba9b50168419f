/*
 * Keeps the troops of a player as counts by state and kind in his city's data, and moves them
 * between the states. Counts and power are changed apart: troops that are taken leave the idle
 * state but keep their power, and only when they are lost does it fall. A loss is therefore
 * takeTroops and later loseTroops, after which woundTroops or regainTroops may bring some of them
 * back. Levels are kept both with the player's things and in every entry of the city, and
 * setTroopLevel keeps the two alike.
 */
#include "localserver/troops/garrison.h"
#include "game/rules/troops/BarracksRules.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Player.h"
#include "localserver/marches/armies.h"
#include <algorithm>

namespace
{
using enum TroopState;

// Finds the entry of a kind in a state and makes the group and the entry where they are missing. A
// new entry starts with a count of 0 and the level that the kind has now.
tutorial::TroopEntryPB &entryOf(Player &player, TroopState state, std::int64_t troop)
{
    auto &groups = *player.city().mutable_troopdata();
    const auto known = std::ranges::find(groups, int(state), &tutorial::TroopGroupPB::state);
    auto &group = known == groups.end() ? *groups.Add() : *known;
    group.set_state(int(state));
    for (auto &entry : *group.mutable_troopdata())
        if (entry.troopid() == troop)
            return entry;
    auto &entry = *group.add_troopdata();
    entry.set_troopid(int(troop));
    entry.set_lv(troopLevel(player, troop));
    return entry;
}

// Troops and traps lie in the same idle state; only their category tells them apart.
TroopCounts idle(const Player &player, bool traps)
{
    TroopCounts troops = troopsIn(player, Troop_Idle);
    std::erase_if(troops, [traps](const auto &kind) { return isTrap(kind.first) != traps; });
    return troops;
}

std::int64_t countIn(const Player &player, TroopState state)
{
    std::int64_t sum = 0;
    for (const auto &[troop, count] : troopsIn(player, state))
        sum += count;
    return sum;
}
}

bool isTrap(std::int64_t troop)
{
    return TroopLT::GetTroopCate(troop) == TroopType::Trap;
}

// Counts are assigned and not summed up, which relies on a kind having one entry in each state, as
// entryOf sees to.
TroopCounts troopsIn(const Player &player, TroopState state)
{
    TroopCounts troops;
    for (const auto &group : player.city().troopdata())
        for (const auto &entry : group.troopdata())
            if (group.state() == int(state) && entry.count() > 0)
                troops[entry.troopid()] = entry.count();
    return troops;
}

// Doesn't check that enough are there. Whoever takes with -1 must have asked holds before, or take
// just what troopsIn has told him, or a count falls below 0. Counts of 0 or less are passed over
// and make no entry.
void shift(Player &player, TroopState state, const TroopCounts &troops, int sign)
{
    for (const auto &[troop, count] : troops)
        if (count > 0) {
            auto &entry = entryOf(player, state, troop);
            entry.set_count(entry.count() + sign * count);
        }
}

// An empty list is held by everybody, so orders that need at least one troop check for that
// themselves. A kind that isn't there counts as 0.
bool holds(const Player &player, TroopState state, const TroopCounts &wanted)
{
    TroopCounts there = troopsIn(player, state);
    return std::ranges::all_of(
        wanted, [&](const auto &kind) { return kind.second >= 0 && kind.second <= there[kind.first]; });
}

int troopLevel(const Player &player, std::int64_t troop)
{
    const auto *known = findBy(player.things(), troop, kindOfThing);
    return known ? known->troopdata().lv() : 0;
}

void setTroopLevel(Player &player, std::int64_t troop, int level)
{
    auto *known = findBy(player.things(), troop, kindOfThing);
    auto &thing = known ? *known : player.addThing(troop, 0);
    thing.mutable_troopdata()->set_lv(level);
    // Entries copied the level when they were made, so those of every state, the wounded too, have
    // to follow.
    for (auto &group : *player.city().mutable_troopdata())
        for (auto &entry : *group.mutable_troopdata())
            if (entry.troopid() == troop)
                entry.set_lv(level);
    // The phone tells a new thing from a changed one, so the message depends on whether the kind
    // was known before this call.
    player.tellThing(known ? STC_USE_UPDATE_OBJECT_BACK : STC_USE_OR_ADD_OBJECT_BACK, thing);
}

std::int64_t capacityOf(const Player &player, std::int64_t kind)
{
    std::vector<int> levels;
    for (const auto &building : player.city().buildinglist())
        if (building.buildingid().objectid() == kind)
            levels.push_back(building.mapblock().lv());
    return BarracksRules::capacity(player, kind, levels);
}

TroopCounts troopsAtHome(const Player &player)
{
    return idle(player, false);
}

TroopCounts trapsOf(const Player &player)
{
    return idle(player, true);
}

// Idle troops and traps with the men of all armies added. The wounded and those being cured are
// left out, as their power was taken off when they were lost.
TroopCounts readyTroops(const Player &player)
{
    TroopCounts troops = troopsIn(player, Troop_Idle);
    for (const Army &army : armiesOf(player))
        for (const Army::Troop &group : army.troops())
            troops[group.kind()] += group.count();
    return troops;
}

// Reckons with the level of now, so a new kind needs its level before this is asked.
std::int64_t troopPower(const Player &player, const TroopCounts &troops)
{
    std::int64_t power = 0;
    for (const auto &[troop, count] : troops)
        power += count * TroopLT::GetPower(troop, troopLevel(player, troop));
    return power;
}

// The wounded of armies still out have their beds already: of 100 beds, 30 injured, 20 in cure and
// 15 wounded on the march leave 35. More patients than beds give 0, so that nobody reckons with a
// negative number.
std::int64_t freeBeds(const Player &player)
{
    std::int64_t beds = capacityOf(player, Build_Cate::Build_Hospital) - countIn(player, Troop_Injured) -
                        countIn(player, Troop_Cure);
    for (const Army &army : armiesOf(player))
        for (const Army::Troop &troop : army.troops())
            beds -= troop.wounded();
    return std::max<std::int64_t>(0, beds);
}

bool takeTroops(Player &player, const TroopCounts &troops)
{
    if (!holds(player, Troop_Idle, troops))
        return false;
    shift(player, Troop_Idle, troops, -1);
    tellTroops(player);
    return true;
}

void returnTroops(Player &player, const TroopCounts &troops)
{
    shift(player, Troop_Idle, troops);
    tellTroops(player);
}

// Touches the power alone, because the counts went down when the troops were taken.
void loseTroops(Player &player, const TroopCounts &troops)
{
    player.changePower(-troopPower(player, troops));
}

void woundTroops(Player &player, const TroopCounts &troops)
{
    shift(player, Troop_Injured, troops);
    tellTroops(player);
}

// The loss took the power off, so it is added again here. It is passed a second time as the part
// that the player has had before.
void regainTroops(Player &player, const TroopCounts &troops)
{
    returnTroops(player, troops);
    const std::int64_t power = troopPower(player, troops);
    player.changePower(power, power);
}

// Unlocking comes first: the entries and the power below both use the level, which would still be
// 0.
void gainTroops(Player &player, const TroopCounts &troops)
{
    for (const auto &[troop, count] : troops)
        if (!troopLevel(player, troop))
            setTroopLevel(player, troop, 1);
    returnTroops(player, troops);
    player.changePower(troopPower(player, troops));
}

void tellTroops(const Player &player)
{
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = player.city().cityid();
    *notice.mutable_troopdata() = player.city().troopdata();
    *notice.mutable_armylist() = armyRecords(player);
    player.send(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, notice);
}
