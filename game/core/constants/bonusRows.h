#pragma once
#include "game/core/constants/PropertyAdditionID.h"

// A line of a page that lists bonuses: one bonus, and those that count towards it.
struct BonusRow {
    int value;
    int index = 1; // its place in the list; HiddenRow: it has none
    int addList[2] = {0, 0};
};
inline constexpr int HiddenRow = 100;

using Bonus = PropertyAdditionID;

// The army.
inline constexpr BonusRow ArmyAdditionID[] = {
    {Bonus::InfantryAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::InfantryDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::RangedAttack, 3, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::RangedDefense, 4, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::CavalryAttack, 5, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::CavalryDefense, 6, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::SiegeAttack, 7, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::SiegeDefense, 8, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TrapAttack, 9, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::TrapDefense, 10, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 11},
    {Bonus::Gathering, 12},
    {Bonus::TroopLoad, 13},
    {Bonus::MarchAmountAdd, 14},
    {Bonus::MarchSpeed, 15},
    {Bonus::TroopAndTrapDefense, HiddenRow},
    {Bonus::TroopAttack, HiddenRow},
};

// The city's work.
inline constexpr BonusRow EconomyAdditionID[] = {
    {Bonus::SliverProduction, 1}, {Bonus::FoodProduction, 2},  {Bonus::WoodProduction, 3},
    {Bonus::StoneProduction, 4},  {Bonus::OreProduction, 5},   {Bonus::SliverCapacity, 6},
    {Bonus::FarmCapacity, 7},     {Bonus::WoodCapacity, 8},    {Bonus::StoneCapacity, 9},
    {Bonus::IronOreCapacity, 10}, {Bonus::Construction, 11},   {Bonus::ResearchSpeed, 12},
    {Bonus::TrainSpeed, 13},      {Bonus::TrapBuildSpeed, 14}, {Bonus::MergeEquipSpeed, 15},
    {Bonus::ReduceUpKeep, 16},
};

// What the hero at each post of the city brings.
inline constexpr BonusRow CommanderAdditionID[] = {
    {Bonus::TroopAttack, 1}, {Bonus::TroopAndTrapDefense, 2}, {Bonus::TroopAndTrapHealth, 3},
    {Bonus::TroopLoad, 4},   {Bonus::MarchAmountAdd, 5},      {Bonus::MarchSpeed, 6},
};
inline constexpr BonusRow VindicatorAdditionID[] = {
    {Bonus::TrapAttack, 1},
    {Bonus::TrapDefense, 2},
    {Bonus::TrapBuildSpeed, 3},
    {Bonus::EmbassyDefense, 4},
};
inline constexpr BonusRow AedilesAdditionID[] = {
    {Bonus::Construction, 1},   {Bonus::TrainSpeed, 2},       {Bonus::Gathering, 3},
    {Bonus::FoodProduction, 4}, {Bonus::WoodProduction, 5},   {Bonus::StoneProduction, 6},
    {Bonus::OreProduction, 7},  {Bonus::SliverProduction, 8},
};

// One kind of troops.
inline constexpr BonusRow InfantryAdditionID[] = {
    {Bonus::InfantryAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::InfantryDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
inline constexpr BonusRow CavalryAdditionID[] = {
    {Bonus::CavalryAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::CavalryDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
inline constexpr BonusRow RangedAdditionID[] = {
    {Bonus::RangedAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::RangedDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
inline constexpr BonusRow SiegeAdditionID[] = {
    {Bonus::SiegeAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::SiegeDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
inline constexpr BonusRow TrapAdditionID[] = {
    {Bonus::TrapAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::TrapDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};

// The properties of a hero that count at each post.
inline constexpr int CommanderValID[] = {Bonus::AtkAddition, Bonus::DefAddition, Bonus::HpAddition,
                                         Bonus::PopuAddition, Bonus::LoadAddition};
inline constexpr int VindicatorValID[] = {Bonus::CasAtkAddition, Bonus::CasDefAddition, Bonus::HpAddition};
inline constexpr int AedilesValID[] = {Bonus::CollectAddition, Bonus::TrainAddition, Bonus::BuildAddition,
                                       Bonus::FoodAddition,    Bonus::WoodAddition,  Bonus::StoneAddition,
                                       Bonus::IronAddition,    Bonus::SilverAddition};

// The bonuses that a battle report compares: the city's in this order, the hero's with the ids that name
// them.
inline constexpr int CityPropID[] = {
    Bonus::TroopAndTrapHealth, Bonus::TroopAndTrapDefense, Bonus::TroopAttack,      Bonus::TrapDefense,
    Bonus::TrapAttack,         Bonus::TroopAttackBuff,     Bonus::TroopDefenseBuff, Bonus::MarchAmountAdd};
struct HeroBonusName {
    int bonus, name;
};
inline constexpr HeroBonusName HeroPropID[] = {
    {Bonus::TroopAttackBuff, Bonus::AtkAddition}, {Bonus::TroopDefenseBuff, Bonus::DefAddition},
    {Bonus::MarchAmountAdd, Bonus::PopuAddition}, {Bonus::TroopAndTrapHealth, Bonus::HpAddition},
    {Bonus::TrapAttack, Bonus::CasAtkAddition},   {Bonus::TrapDefense, Bonus::CasDefAddition},
};
