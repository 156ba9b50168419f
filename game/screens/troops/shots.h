#pragma once
#include "engine/tree/Node.h"

// How long an arrow or a stone flies.
inline constexpr double ShotTime = 0.3;

// One flies in an arc from here to there, over all that is in the node, and is gone.
void shoot(Node &, std::string_view picture, Vec2 from, Vec2 to);
