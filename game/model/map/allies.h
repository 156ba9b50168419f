#pragma once
#include <cstdint>

// As far as the phone knows: 0, and nobody's ally, until the player's record has come.
std::int64_t allianceOf(std::int64_t playerID);
bool isAlly(std::int64_t playerID);
// One who has attacked the player of late.
bool isEnemy(std::int64_t playerID);
