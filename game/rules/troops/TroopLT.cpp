/*
 * Loads the troop table into lists of levels by troop id and answers questions about troops and
 * traps from them. While loading it also collects the ids in table order and groups the kinds by
 * rank for TroopManage. Most lookups go through GetBaseInfo, which logs an unknown troop or level
 * and returns an empty row, so callers recognize a miss by a TroopsID of 0 or an empty Cond.
 * Fragments link the kinds to FragmentLT, which tells whether they are open.
 */
#include "game/rules/troops/TroopLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"
#include "game/rules/troops/FragmentLT.h"
#include <algorithm>
#include <unordered_map>

namespace
{
constexpr TroopRange Fragments{MilitiaFragment, 56515}, NotOpenYet{84000, Colossi};
// A trap's quality is the position of its group here, counted from 1, so the order of the groups
// matters.
constexpr std::int64_t CityTroopLevel[][3] = {{Caltrops, Pitfall, Stakes},
                                              {RollingLogs, Boulders, Nets},
                                              {BurningOil, ArrowWall, SpringSpears},
                                              {FireMines, IronJaws, StormBolts}};

// Adds reading but no fields to TroopLevel, so storing a TroopRow as a TroopLevel loses nothing. A
// field added here would be cut off.
struct TroopRow : TroopLevel {
    void read(TableReader &cell)
    {
        cell("TroopsID", TroopsID)("level", level).maybe("Cond", Cond)("Cate", Cate);
        cell("RecruitCond", RecruitCond).maybe("CureCond", CureCond)("RecruitTime", RecruitTime);
        cell("Upkeep", Upkeep)("Power", Power)("Load", Load);
        cell("HP", HP)("Attack", Attack)("RangeAttack", RangeAttack)("SiegeAttack", SiegeAttack);
        cell("Range", Range)("Defence", Defence)("AttackInterval", AttackInterval);
        cell("BattleSpeed", BattleSpeed)("AtkRank", AtkRank)("DefRank", DefRank)("HPRank", HPRank);
        cell("SpeedRank", SpeedRank)("Inhibit", Inhibit)("Resistance", Resistance)("ExProperty", ExProperty);
        // The category expected depends on Cate, so this check has to come after the cells are
        // read.
        expectCategory(cell, "TroopsID", TroopsID, {Cate == TroopType::Trap ? TRAP_ARMY : ARMY});
        // Level 1 may go without a Cond. Higher levels need one, because its first entry is taken
        // as the fragment.
        if (level > 1 && Cond.empty())
            cell.mistake("Cond: names no fragment");
    }
};

struct Troops {
    std::unordered_map<std::int64_t, std::vector<TroopLevel>> levels;
    std::vector<std::int64_t> ids;
    std::map<int, std::vector<TroopLT::Entry>> ranks;

    Troops()
    {
        for (TableReader cell("L_Troops"); cell.next();) {
            TroopRow row;
            row.read(cell);
            std::vector<TroopLevel> &known = levels[row.TroopsID];
            // GetBaseInfo finds a level by its position, so the rows of a kind must come as 1, 2,
            // 3 without gaps.
            cell.expectTurn("level", row.level, std::ssize(known) + 1);
            if (row.level == 1)
                ids.push_back(row.TroopsID);
            // The level 2 row is the first that has to name a fragment, so the kind is entered in
            // its rank there, once.
            if (row.level == 2 && std::ranges::count(armRankOrder, row.Cate)) {
                // GetRank reads nothing but constants. A lookup that used the troops table
                // couldn't be called here, as that table is still being built.
                const int rank = TroopLT::GetRank(row.TroopsID);
                ranks[rank].push_back({row.Cond.front().id, row.TroopsID, rank});
            }
            // The row is moved from, so this must stay the last use of it.
            known.push_back(std::move(row));
        }
    }
};
const Lookup<Troops> troops;
}

// The parts stand as id:chance:bonus and are cut off in that order; the first that can't be read
// ends it with false.
bool readCell(std::string_view cell, SpecialProperty &property)
{
    return readCell(cutAt(cell, ':'), property.id) && readCell(cutAt(cell, ':'), property.chance) &&
           readCell(cell, property.bonus);
}

const std::vector<std::int64_t> &TroopLT::TroopIDList()
{
    return troops->ids;
}

bool TroopLT::isTroop(std::int64_t id)
{
    return troops->levels.contains(id);
}

// Level 0 is answered with the row of level 1. For a miss the reference is to a static empty row,
// so it stays valid and callers needn't check for null.
const TroopLevel &TroopLT::GetBaseInfo(std::int64_t id, int level)
{
    const auto *found = findIn(troops->levels, id);
    if (found && level >= 0 && level <= int(found->size()))
        return (*found)[std::max(level, 1) - 1];
    logError("no troop " + std::to_string(id) + " of level " + std::to_string(level));
    static const TroopLevel none;
    return none;
}

// Levels have no gaps, so their number is the highest one; an unknown id gives 0.
int TroopLT::GetTroopTopLv(std::int64_t id)
{
    return int(valueIn(troops->levels, id).size());
}

// A level above the top is answered with the top one: asking for 6 of a kind with 5 levels gives
// the cost of 5. The first entry of Cond is the fragment and its amount, while the slaves are
// found by their id.
TroopCond TroopLT::GetTroopCond(std::int64_t id, int level)
{
    const PairList &cond = GetBaseInfo(id, std::min(level, GetTroopTopLv(id))).Cond;
    if (cond.empty())
        return {};
    return {cond.front().id, std::int64_t(cond.front().value), std::int64_t(valueOf(cond, SLAVE_COUNT))};
}

bool TroopLT::needsFragments(std::int64_t id)
{
    return Fragments.holds(int(GetTroopCond(id).fragment));
}

SpecialProperty TroopLT::GetExProperty(std::int64_t id, int level, int property)
{
    const auto &properties = GetTroopExProperty(id, level);
    const auto *found = findBy(properties, property, &SpecialProperty::id);
    return found ? *found : SpecialProperty();
}

// The lowest level at which the kind has the property, or 0 if it never gets it. GetExProperty
// returns an id of 0 for a level without it.
int TroopLT::GetExPropertyLv(std::int64_t id, int property)
{
    for (int level = 1; level <= GetTroopTopLv(id); ++level)
        if (GetExProperty(id, level, property).id)
            return level;
    return 0;
}

// The colour as a number from 1, which is WHITE. An id without a colour counts as WHITE too.
int TroopLT::GetLevel(std::int64_t id)
{
    return int(GetPropertyColor(id).value_or(Colors::WHITE)) - int(Colors::WHITE) + 1;
}

// The place of the range that holds the id, counted from 1. An id outside all ranges also gets 1,
// so 1 doesn't prove that it belongs to the first.
int TroopLT::GetRank(std::int64_t id)
{
    for (std::size_t rank = 0; rank < std::size(armRank); ++rank)
        if (armRank[rank].holds(int(id)))
            return int(rank) + 1;
    return 1;
}

std::vector<TroopLT::Value> TroopLT::GetTroopInfoDes(std::int64_t id, int level)
{
    const TroopLevel &row = GetBaseInfo(id, level);
    if (!row.TroopsID)
        return {};
    return {{i18n("troop_info_des_1"), row.Attack},
            {i18n("troop_info_des_3"), row.HP},
            {i18n("troop_info_des_4"), row.RangeAttack},
            {i18n("troop_info_des_5"), row.SiegeAttack},
            {i18n("troop_info_des_6"), row.Range}};
}

const std::map<int, std::vector<TroopLT::Entry>> &TroopLT::TroopManage()
{
    return troops->ranks;
}

// Kinds with one level, and unknown ids, give 0. Without this check GetTroopCond would lower 2 to
// the top level and answer from the wrong row.
std::int64_t TroopLT::GetFragment(std::int64_t id)
{
    return GetTroopTopLv(id) > 1 ? GetTroopCond(id, 2).fragment : 0;
}

// Gives ids of fragments, not of troops. A fragment without a row of its own has no show value,
// which doesn't equal NotOpen, so it is left out.
std::vector<std::int64_t> TroopLT::GetNotOpenTroops()
{
    std::vector<std::int64_t> fragments;
    for (const std::int64_t id : TroopIDList())
        if (const std::int64_t fragment = GetFragment(id);
            fragment && FragmentLT::GetTroopFragmentShow(fragment) == FragmentShow::NotOpen)
            fragments.push_back(fragment);
    return fragments;
}

// Gives ids of troops, and goes by the fixed range NotOpenYet instead of the fragment table, so
// its answer can differ from that of GetNotOpenTroops.
std::vector<std::int64_t> TroopLT::GetNotOpenTroopID()
{
    std::vector<std::int64_t> kinds;
    for (const std::int64_t id : TroopIDList())
        if (GetFragment(id) && GetTroopCate(id) != TroopType::Trap && NotOpenYet.holds(int(id)))
            kinds.push_back(id);
    return kinds;
}

// Any ranged attack makes a trap an attacking one. Unknown ids have an empty row.
TroopLT::TrapType TroopLT::getCityTroopType(std::int64_t trap)
{
    return GetBaseInfo(trap).RangeAttack != 0 ? TrapType::Attack : TrapType::Defence;
}

// Boulders stand in the second group, so they give 2; 0 means that the id is in no group.
int TroopLT::getCityTroopQuality(std::int64_t trap)
{
    for (std::size_t group = 0; group < std::size(CityTroopLevel); ++group)
        if (std::ranges::count(CityTroopLevel[group], trap))
            return int(group) + 1;
    return 0;
}

std::vector<TroopLT::Value> TroopLT::getCityTroopInfodes(std::int64_t trap)
{
    const TroopLevel &row = GetBaseInfo(trap);
    if (!row.TroopsID)
        return {};
    // A ranged attack is shown at a tenth of its table value, 450 as 45, while a plain attack is
    // shown as it is.
    return {{i18n("Attack_power"), row.RangeAttack != 0 ? row.RangeAttack / 10 : row.Attack},
            {i18n("player_info_title_power"), double(row.Power)},
            {i18n("troop_info_des_3"), row.HP},
            {i18n("troop_info_des_6"), row.Range}};
}

// Goes through the types in Inhibit and looks up the resistance to each. A type that stands in
// Resistance alone doesn't appear.
std::vector<TroopLT::Advantage> TroopLT::getCityTroopAttackAndDefense(std::int64_t trap)
{
    const TroopLevel &row = GetBaseInfo(trap);
    std::vector<Advantage> advantages;
    for (const auto &[type, factor] : row.Inhibit)
        advantages.push_back({TroopType(type), factor, valueOf(row.Resistance, type)});
    return advantages;
}
