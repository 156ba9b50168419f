#pragma once
#include "game/core/SharedTime.h"

// A place in which dust becomes a material.
struct DustSlot {
    enum Status { Waiting = 0, Producing = 1, Ready = 2 };

    int id = 0; // the position of the material that is ordered; 0: it is empty
    bool isUnlock = false;
    int status = Waiting;
    SharedTime timeInfo; // while it is being made

    bool operator==(const DustSlot &) const = default;
};

// What the player does with a slot.
enum class DustOperation { addMaterial = 1, chanelMaterial = 2, collect = 3 };
