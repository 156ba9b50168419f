/*
 * Lays down which bonuses are listed for the army, the city, each post and each kind of troops,
 * and which ones a battle report compares. The tables hold only ids and places; the amounts have
 * to be looked up by those ids. One bonus may stand in several tables under different places, so
 * an index means something only within its own table.
 */
#pragma once
#include "game/core/constants/PropertyAdditionID.h"

// A line of a page that lists bonuses: one bonus, and those that count towards it.
struct BonusRow {
    // The id of the bonus that the line is about.
    int value;
    // In each table the visible rows count up from 1 without a gap, in the order they are written.
    // A row put in between therefore needs all later ones renumbered.
    int index = 1; // its place in the list; HiddenRow: it has none
    // Ids, not amounts, with room for two; 0 fills a place that names none. InfantryAttack, for
    // example, names TroopAttack and TroopAttackBuff here, while Gathering leaves both at 0 and
    // stands alone.
    int addList[2] = {0, 0};
};
// Must stay above every real place, the highest of which is 16. The two rows that carry it,
// TroopAndTrapDefense and TroopAttack, also appear in the addList of other rows of the army.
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

// What the skills of the hero at each post of the city bring.
inline constexpr BonusRow CommanderAdditionID[] = {
    {Bonus::TroopAttackBuff, 1}, {Bonus::TroopDefenseBuff, 2}, {Bonus::TroopAndTrapHealth, 3},
    {Bonus::InfantryAttack, 4},  {Bonus::RangedAttack, 5},     {Bonus::CavalryAttack, 6},
    {Bonus::SiegeAttack, 7},     {Bonus::TroopLoad, 8},        {Bonus::MarchAmountAdd, 9},
    {Bonus::MarchSpeed, 10},     {Bonus::Gathering, 11},
};
// The tables of the posts leave addList empty: TroopAttackBuff and TroopDefenseBuff are lines of
// their own here, not parts of another line as with the army.
inline constexpr BonusRow VindicatorAdditionID[] = {
    {Bonus::TrapAttack, 1},         {Bonus::TrapDefense, 2},     {Bonus::TrapBuildSpeed, 3},
    {Bonus::EmbassyDefense, 4},     {Bonus::TroopAttackBuff, 5}, {Bonus::TroopDefenseBuff, 6},
    {Bonus::TroopAndTrapHealth, 7}, {Bonus::TrainSpeed, 8},      {Bonus::TrainTroopsLimit, 9},
};
// Nine of these bonuses are in the city's table too, but at other places: ReduceUpKeep is 10 here
// and 16 there.
inline constexpr BonusRow AedilesAdditionID[] = {
    {Bonus::Construction, 1},     {Bonus::ResearchSpeed, 2},    {Bonus::FoodProduction, 3},
    {Bonus::WoodProduction, 4},   {Bonus::StoneProduction, 5},  {Bonus::OreProduction, 6},
    {Bonus::SliverProduction, 7}, {Bonus::CureSeep, 8},         {Bonus::CureTroopsLimit, 9},
    {Bonus::ReduceUpKeep, 10},    {Bonus::MergeEquipSpeed, 11}, {Bonus::HeroExpAdd, 12},
};

// One kind of troops.
inline constexpr BonusRow InfantryAdditionID[] = {
    {Bonus::InfantryAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::InfantryDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
// Built like the infantry's table: only the first two bonuses differ, while what counts towards
// them is the same.
inline constexpr BonusRow CavalryAdditionID[] = {
    {Bonus::CavalryAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::CavalryDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
// Health has no addList, since TroopAndTrapHealth is one bonus for every kind.
inline constexpr BonusRow RangedAdditionID[] = {
    {Bonus::RangedAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::RangedDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
// The first two rows repeat 7 and 8 of the army's table with places of their own, so a change to
// their addList belongs in both.
inline constexpr BonusRow SiegeAdditionID[] = {
    {Bonus::SiegeAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::SiegeDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};
// The bonuses of troops count for traps as well, just as in rows 9 and 10 of the army.
inline constexpr BonusRow TrapAdditionID[] = {
    {Bonus::TrapAttack, 1, {Bonus::TroopAttack, Bonus::TroopAttackBuff}},
    {Bonus::TrapDefense, 2, {Bonus::TroopAndTrapDefense, Bonus::TroopDefenseBuff}},
    {Bonus::TroopAndTrapHealth, 3},
};

// The properties of a hero that count at each post.
inline constexpr int CommanderValID[] = {Bonus::AtkAddition,  Bonus::DefAddition,  Bonus::HpAddition,
                                         Bonus::PopuAddition, Bonus::LoadAddition, Bonus::CollectAddition};
// The first three are the same as the commander's; the last three differ.
inline constexpr int VindicatorValID[] = {Bonus::AtkAddition,    Bonus::DefAddition,    Bonus::HpAddition,
                                          Bonus::CasAtkAddition, Bonus::CasDefAddition, Bonus::TrainAddition};
// These are a hero's properties, with other ids than the bonuses in AedilesAdditionID:
// FoodAddition here, FoodProduction there.
inline constexpr int AedilesValID[] = {Bonus::BuildAddition, Bonus::FoodAddition, Bonus::WoodAddition,
                                       Bonus::StoneAddition, Bonus::IronAddition, Bonus::SilverAddition};

// The bonuses that a battle report compares: the city's in this order, the hero's with the ids that name
// them.
inline constexpr int CityPropID[] = {
    Bonus::TroopAndTrapHealth, Bonus::TroopAndTrapDefense, Bonus::TroopAttack,      Bonus::TrapDefense,
    Bonus::TrapAttack,         Bonus::TroopAttackBuff,     Bonus::TroopDefenseBuff, Bonus::MarchAmountAdd};
// Two ids for one line: the bonus to compare, and the property whose name it goes by.
struct HeroBonusName {
    int bonus, name;
};
// Holds six of the city's eight bonuses, without TroopAndTrapDefense and TroopAttack, and in
// another order: TroopAndTrapHealth is fourth here and first there. The two tables must be matched
// by id, not by position.
inline constexpr HeroBonusName HeroPropID[] = {
    {Bonus::TroopAttackBuff, Bonus::AtkAddition}, {Bonus::TroopDefenseBuff, Bonus::DefAddition},
    {Bonus::MarchAmountAdd, Bonus::PopuAddition}, {Bonus::TroopAndTrapHealth, Bonus::HpAddition},
    {Bonus::TrapAttack, Bonus::CasAtkAddition},   {Bonus::TrapDefense, Bonus::CasDefAddition},
};
