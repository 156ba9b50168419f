#pragma once

// What a running timer is for.
enum class QueueType {
    NoDefineQue = 0,
    BuildingProQue = 1,
    ArmyProQue = 2,
    TechProQue = 3,
    TrapProQue = 4,
    EquipMergeProQue = 5,
    MarchQue = 6,
    CureProQue = 7,
    OnlineQuestProQue = 8,
    DailyQuestProQue = 9,
    AllianceQuestProQue = 10,
    MoonBayProQue = 11,
    HoresProQue = 12,
    ShootingRangeProQue = 13,
    SiegeProQue = 14,
    DustQue = 15,
};
using enum QueueType;

// How the player pays for an order: with resources, with gold at once, or with gold for what is missing.
enum class ProductionMode {
    PM_Resources = 0,
    PM_Instant = 1,
    PM_Replace = 2,
};
using enum ProductionMode;

// Where a bonus comes from.
enum class buffType {
    BT_Personal = 0,
    BT_World = 1,
    BT_City = 2,
    BT_AllianceTech = 3,
};
using enum buffType;
