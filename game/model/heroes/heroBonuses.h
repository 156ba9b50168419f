/*
 * Ties the properties of heroes to the bonuses that they feed, and says which of them count at
 * which post. heroProperties is the table behind both lookups: AdditionIDToValID enters it by the
 * bonus, heroMatchPropertyID by the property. bonusesAt picks the lists of properties, skills and
 * talents for a post. All of it is constant data, so there is no state to set up and no order of
 * calls to keep.
 */
#pragma once
#include <algorithm>
#include <span>

#include "game/core/constants/bonusRows.h"
#include "game/core/constants/heroes.h"

// The fifteen properties that heroes have by their level and stars, and that equipment adds to.
inline constexpr int HeroBasePropID[] = {
    Bonus::AtkAddition,    Bonus::DefAddition,   Bonus::HpAddition,    Bonus::CasAtkAddition,
    Bonus::CasDefAddition, Bonus::PopuAddition,  Bonus::LoadAddition,  Bonus::CollectAddition,
    Bonus::TrainAddition,  Bonus::BuildAddition, Bonus::FoodAddition,  Bonus::WoodAddition,
    Bonus::StoneAddition,  Bonus::IronAddition,  Bonus::SilverAddition};

// What a property is good for.
struct HeroProperty {
    // The property's own id, and the bonus that its points are turned into.
    int id, bonus;
    double addition; // so many points of the property make a bonus of 100 %
    double power;    // of one point
};
// For example, 1000 points of AtkAddition make 1000 / 4000 = 25 % of TroopAttackBuff and 1000 * 20
// = 20000 power, while 1000 points of LoadAddition make 1000 / 2500 = 40 % of TroopLoad. The rows
// list the same properties as HeroBasePropID, in the same order.
inline constexpr HeroProperty heroProperties[] = {
    {Bonus::AtkAddition, Bonus::TroopAttackBuff, 4000, 20},
    {Bonus::DefAddition, Bonus::TroopDefenseBuff, 4000, 20},
    {Bonus::HpAddition, Bonus::TroopAndTrapHealth, 4000, 24},
    {Bonus::CasAtkAddition, Bonus::TrapAttack, 4000, 15},
    {Bonus::CasDefAddition, Bonus::TrapDefense, 4000, 15},
    {Bonus::PopuAddition, Bonus::MarchAmountAdd, 4000, 24},
    {Bonus::LoadAddition, Bonus::TroopLoad, 2500, 12},
    {Bonus::CollectAddition, Bonus::Gathering, 2500, 12},
    {Bonus::TrainAddition, Bonus::TrainSpeed, 4000, 12},
    {Bonus::BuildAddition, Bonus::Construction, 4000, 16},
    {Bonus::FoodAddition, Bonus::FoodProduction, 2500, 18},
    {Bonus::WoodAddition, Bonus::WoodProduction, 2500, 18},
    {Bonus::StoneAddition, Bonus::StoneProduction, 2500, 18},
    {Bonus::IronAddition, Bonus::OreProduction, 2500, 18},
    {Bonus::SilverAddition, Bonus::SliverProduction, 2500, 18},
};

// The property that feeds a bonus; nothing for most bonuses.
constexpr const HeroProperty *AdditionIDToValID(int bonus)
{
    // No bonus stands in two rows, so the first match is the only one. TroopLoad leads to the row
    // of LoadAddition; MarchSpeed has no row and gives null, which callers have to check for.
    const auto found = std::ranges::find(heroProperties, bonus, &HeroProperty::bonus);
    return found == std::end(heroProperties) ? nullptr : found;
}

// By the property's own id.
constexpr const HeroProperty *heroMatchPropertyID(int property)
{
    const auto found = std::ranges::find(heroProperties, property, &HeroProperty::id);
    return found == std::end(heroProperties) ? nullptr : found;
}

// The bonuses of talents that count at each post.
inline constexpr int CommanderTalentID[] = {
    Bonus::ReEnemyTroopsATK,   Bonus::ReEnemyTroopsDEF, Bonus::ReEnemyTroopsHP, Bonus::ReEnemyTroopsNum,
    Bonus::EnemyTroopsReVive,  Bonus::ReHeroBeCapture,  Bonus::TroopAttackBuff, Bonus::TroopDefenseBuff,
    Bonus::TroopAndTrapHealth, Bonus::MarchSpeed,       Bonus::MarchAmountAdd,  Bonus::TroopLoad,
    Bonus::Gathering};
// Shares its first nine with the commander; traps and training take the place of marching, load
// and gathering.
inline constexpr int VindicatorTalentID[] = {
    Bonus::ReEnemyTroopsATK,   Bonus::ReEnemyTroopsDEF, Bonus::ReEnemyTroopsHP, Bonus::ReEnemyTroopsNum,
    Bonus::EnemyTroopsReVive,  Bonus::ReHeroBeCapture,  Bonus::TroopAttackBuff, Bonus::TroopDefenseBuff,
    Bonus::TroopAndTrapHealth, Bonus::TrapAttack,       Bonus::TrapDefense,     Bonus::TrainSpeed,
    Bonus::TrainTroopsLimit};
// Has no bonus in common with the two lists above.
inline constexpr int AedilesTalentID[] = {
    Bonus::Construction,    Bonus::ResearchSpeed,   Bonus::FoodProduction,   Bonus::WoodProduction,
    Bonus::StoneProduction, Bonus::OreProduction,   Bonus::SliverProduction, Bonus::HeroExpAdd,
    Bonus::CureSeep,        Bonus::CureTroopsLimit, Bonus::ReduceUpKeep,     Bonus::MergeEquipSpeed};

// What counts while a hero holds a post; nothing for a civilian.
struct PostBonuses {
    // The spans only point at their arrays and copy nothing, so whatever is put here must outlive
    // them.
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
    // Three empty spans, so that loops over the result do nothing and callers need no special
    // case.
    return {};
}
