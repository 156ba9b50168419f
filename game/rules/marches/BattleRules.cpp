/*
 * Works out distance, time, size, load, gathering speed and strength of marches from the tables
 * and from bonuses that the caller supplies as a function. Bonuses are fractions, 0.5 for half as
 * much again, and nothing is kept between calls.
 */
#include "game/rules/marches/BattleRules.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/rules/Realm.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>
#include <cmath>

using Bonus = PropertyAdditionID;

std::int64_t BattleRules::GetDistance(MapPoint from, MapPoint to)
{
    const double x = double(to.x) - from.x, y = double(to.y) - from.y;
    // 3 and 4 tiles away make 5; 1 and 1 make 1.41 and so 2.
    return std::int64_t(std::ceil(std::sqrt(x * x + y * y)));
}

double BattleRules::moveTime(const Realm *realm, const Bonuses &bonuses, MapPoint from, MapPoint to,
                             BattleQueue_Cate kind, std::int64_t category)
{
    const double bonus = bonuses(kind == BattleQueue_Business ? Bonus::TradeMarchSpeed : Bonus::MarchSpeed);
    // A bonus raises the speed, so it divides the time: 1.0 halves it, 0.5 leaves two thirds.
    double time = double(GetDistance(from, to) * Base_Move_Time) / (1 + bonus);
    // Beginners reach monsters quickly. The realm is tested before its castle is asked, as it may
    // be null, and the minimum never makes a short way longer.
    if (kind == BattleQueue_Battle && category == MONSTER_BLOCK && realm &&
        realm->level(Build_Cate::Build_Castle) < NearMonsters_lv)
        time = std::min<double>(time, NearMonsterTime);
    return std::max(1.0, time);
}

std::int64_t BattleRules::marchSize(const Bonuses &bonuses, std::int64_t castle)
{
    return std::int64_t(std::floor(double(castle) * (1 + bonuses(Bonus::MarchAmountAdd))));
}

BattleRules::Boosted BattleRules::load(const Bonuses &bonuses, const ObjectCounts &troops)
{
    double base = 0;
    for (const auto &[kind, count] : troops)
        base += double(TroopLT::GetLoad(kind)) * double(count);
    return {base + base * bonuses(Bonus::TroopLoad), base};
}

BattleRules::Boosted BattleRules::gatherSpeed(const Bonuses &bonuses, std::int64_t blockID)
{
    const WorldTileRow *field = WorldMapLT::resource(blockID);
    if (!field)
        return {};
    // A field that yields gold has its own bonus, which replaces the usual one and isn't added to
    // it.
    const bool gold = valueOf(field->TotalResource, GOLD) > 0;
    const double bonus = bonuses(gold ? Bonus::GoldGathering : Bonus::Gathering);
    return {field->BaseGatherSpeed * (1 + bonus), field->BaseGatherSpeed};
}

std::int64_t BattleRules::packPower(const WorldTileRow &monster)
{
    double power = 0;
    for (const IdValue &troop : monster.Troop)
        power += double(TroopLT::GetPower(troop.id)) * troop.value;
    // Fractions are dropped once, from the sum, not from each troop.
    return std::int64_t(power);
}

double BattleRules::huntingPower(std::int64_t troop, int level)
{
    const TroopLevel &kind = TroopLT::GetBaseInfo(troop, level);
    return double(kind.Power) * (kind.Cate == TroopType::Siege ? 0.5 : 1);
}
