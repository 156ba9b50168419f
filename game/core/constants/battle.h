/*
 * Names the parts of a battle's replay on two levels, the rounds and the actions in them. Both
 * enums are opened into the surrounding scope, so their names are used bare and must stay unique
 * there, which the prefixes help with. They don't turn into numbers by themselves: a cast is
 * needed either way.
 */
#pragma once

// What one action of a battle's replay is.
enum class ActionCate {
    A_Atk = 0,
    A_Explosion = 1,
    A_Miss = 2,
    A_Parry = 3,
    A_BeAttack = 4,
    A_HitBack = 5,
    A_PersonDie = 6,
    A_Atk_Target = 7,
    A_Rebound = 8,
    A_ExtraAtk = 9,
    A_SkillMiss = 10,
    A_Loss = 11,
    A_LossBeAttack = 12,
    A_DieBeAttack = 13,
    // The numbers leap from here on.
    A_AddHP = 106,
    A_AddSkillHP = 107,
    A_FullGas = 300,
    A_NorValue = 301,
    A_ExpValue = 302,
    A_AddGasNormal = 303,
    A_Border = 304,
    A_Ranged = 305,
    A_Siege = 306,
    A_PressingMove = 307,
    A_SkillValue = 351,
    A_SkillExpValue = 352,
    A_Move = 501,
    A_BattleBegin = 502,
    A_BattleEnd = 503,
    A_RoundBegin = 504,
    A_RoundEnd = 505,
    A_NONE = 1000,
    A_Round = 1001,
};
using enum ActionCate;

// What one round of a battle's replay is.
enum class Battle_Rule {
    BattleRule_Err = 0,
    BattleRule_BattleBegin = 100,
    BattleRule_BattleEnd = 101,
    BattleRule_RoundBegin = 102,
    BattleRule_RoundEnd = 103,
    BattleRule_ArmyMove = 104,
    BattleRule_RoundBattle = 105,
    BattleRule_NoActionMy = 110,
    BattleRule_NoActionOt = 111,
};
using enum Battle_Rule;
