#pragma once

// What stands in the way of an order: to build, upgrade, train or research.
enum class OperateState {
    NotCond = 0,
    PrepositionLack = 1,
    QueueFull = 2,
    ResourceLack = 3,
    MaxLevel = 4,
};

// What goes on at a city, a building place or a tile of the map.
enum class BlockState {
    Normal_State = 0,
    Shield_State = 1,
    BeAttack = 2,
    BeOccupy = 3,
    Fired = 4,
    UnderConstruction = 5,
    Demolishing = 6,
    BuildingLock = 7,
    Exile = 8,
};

// How far a technology is.
enum class TechnologyState {
    Lock = 0,
    TechIdle = 1,
    Researching = 2,
};

// How a number of troops fares.
enum class TroopState {
    Troop_Err = 0,
    Troop_Idle = 1,
    Troop_Injured = 2,
    Troop_Cure = 3,
    Troop_Death = 4,
};
