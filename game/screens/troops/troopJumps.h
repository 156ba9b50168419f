#pragma once
#include <cstdint>

// To the academy, whose research unlocks troops and traps; a city without one is told so.
void openAcademy();
// The window about a kind of troops, or about a trap.
void openTroopInfo(std::int64_t troopID);
