#pragma once
#include "game/core/ModuleEvent.h"

// What the alliance's activities tell their module listeners.
enum class AllianceExtChange {
    cityList, // the members' cities have come
    shop,     // stock and star marks, after every answer of the shop
};
using AllianceExtEvents = ModuleEvent<AllianceExtChange>;
