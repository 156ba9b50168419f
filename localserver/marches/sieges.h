#pragma once
#include <cstdint>

class World;

// The city of this player or settler has fallen a short while ago.
bool isBurning(const World &, std::int64_t ruler);
