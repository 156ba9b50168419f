#pragma once
#include "engine/base/find.h"
#include "game/core/constants/bonusRows.h"
#include "game/core/constants/heroes.h"
#include <algorithm>
#include <array>
#include <span>

// A property that heroes have by their level and stars, and that equipment adds to: what the tables call it
// ("AtkAddition", "AtkGrow"), and what it is good for.
struct HeroProperty {
    const char *column;
    int id, bonus;
    double addition; // so many points of the property make a bonus of 100 %
    double power;    // of one point
};
inline constexpr HeroProperty heroProperties[] = {
    {"Atk", Bonus::AtkAddition, Bonus::TroopAttackBuff, 4000, 20},
    {"Def", Bonus::DefAddition, Bonus::TroopDefenseBuff, 4000, 20},
    {"Hp", Bonus::HpAddition, Bonus::TroopAndTrapHealth, 4000, 24},
    {"CasAtk", Bonus::CasAtkAddition, Bonus::TrapAttack, 4000, 15},
    {"CasDef", Bonus::CasDefAddition, Bonus::TrapDefense, 4000, 15},
    {"Popu", Bonus::PopuAddition, Bonus::MarchAmountAdd, 4000, 24},
    {"Load", Bonus::LoadAddition, Bonus::TroopLoad, 2500, 12},
    {"Collect", Bonus::CollectAddition, Bonus::Gathering, 2500, 12},
    {"Train", Bonus::TrainAddition, Bonus::TrainSpeed, 4000, 12},
    {"Build", Bonus::BuildAddition, Bonus::Construction, 4000, 16},
    {"Food", Bonus::FoodAddition, Bonus::FoodProduction, 2500, 18},
    {"Wood", Bonus::WoodAddition, Bonus::WoodProduction, 2500, 18},
    {"Stone", Bonus::StoneAddition, Bonus::StoneProduction, 2500, 18},
    {"Iron", Bonus::IronAddition, Bonus::OreProduction, 2500, 18},
    {"Silver", Bonus::SilverAddition, Bonus::SliverProduction, 2500, 18},
};

// Their ids, one after the other.
inline constexpr auto HeroBasePropID = [] {
    std::array<int, std::size(heroProperties)> ids{};
    std::ranges::transform(heroProperties, ids.begin(), &HeroProperty::id);
    return ids;
}();

// The property that feeds a bonus; nothing for most bonuses.
constexpr const HeroProperty *AdditionIDToValID(int bonus)
{
    return findBy(heroProperties, bonus, &HeroProperty::bonus);
}

// By the property's own id.
constexpr const HeroProperty *heroMatchPropertyID(int property)
{
    return findBy(heroProperties, property, &HeroProperty::id);
}

// The bonuses of talents that count at each post.
inline constexpr int CommanderTalentID[] = {
    Bonus::ReEnemyTroopsATK,   Bonus::ReEnemyTroopsDEF, Bonus::ReEnemyTroopsHP, Bonus::ReEnemyTroopsNum,
    Bonus::EnemyTroopsReVive,  Bonus::ReHeroBeCapture,  Bonus::TroopAttackBuff, Bonus::TroopDefenseBuff,
    Bonus::TroopAndTrapHealth, Bonus::MarchSpeed,       Bonus::MarchAmountAdd,  Bonus::TroopLoad,
    Bonus::Gathering};
inline constexpr int VindicatorTalentID[] = {
    Bonus::ReEnemyTroopsATK,   Bonus::ReEnemyTroopsDEF, Bonus::ReEnemyTroopsHP, Bonus::ReEnemyTroopsNum,
    Bonus::EnemyTroopsReVive,  Bonus::ReHeroBeCapture,  Bonus::TroopAttackBuff, Bonus::TroopDefenseBuff,
    Bonus::TroopAndTrapHealth, Bonus::TrapAttack,       Bonus::TrapDefense,     Bonus::TrainSpeed,
    Bonus::TrainTroopsLimit};
inline constexpr int AedilesTalentID[] = {
    Bonus::Construction,    Bonus::ResearchSpeed,   Bonus::FoodProduction,   Bonus::WoodProduction,
    Bonus::StoneProduction, Bonus::OreProduction,   Bonus::SliverProduction, Bonus::HeroExpAdd,
    Bonus::CureSeep,        Bonus::CureTroopsLimit, Bonus::ReduceUpKeep,     Bonus::MergeEquipSpeed};

// Whose work in the city a bonus is; a civilian's for most.
constexpr City_Position postOf(int bonus)
{
    if (bonus == Bonus::TrainSpeed || bonus == Bonus::TrapBuildSpeed || bonus == Bonus::TrainTroopsLimit)
        return City_Position::Vindicator;
    return std::ranges::count(AedilesTalentID, bonus) ? City_Position::Aediles : City_Position::Civilian;
}

// What counts while a hero holds a post; nothing for a civilian.
struct PostBonuses {
    std::span<const int> properties;
    std::span<const BonusRow> skills;
    std::span<const int> talents;
};
constexpr PostBonuses bonusesAt(City_Position post)
{
    switch (post) {
    case City_Position::Commander:
        return {CommanderValID, CommanderAdditionID, CommanderTalentID};
    case City_Position::Aediles:
        return {AedilesValID, AedilesAdditionID, AedilesTalentID};
    case City_Position::Vindicator:
        return {VindicatorValID, VindicatorAdditionID, VindicatorTalentID};
    case City_Position::Civilian:
        break;
    }
    return {};
}
