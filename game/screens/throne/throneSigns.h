#pragma once
#include "engine/tree/Node.h"

// What the map shows of the throne's holders and titles. Each stands at its centre and moves by itself.

// Over a city: the title's badge, in light for the king and the high titles, in smoke for the low ones.
Ref<Node> makeTitleSign(int titleID);
// Over the throne or a barracks: the badge of the alliance that holds it, as soon as that is known.
Ref<Node> makeHolderSign(std::int64_t alliance);
// On the throne.
Ref<Node> makeKingdomFlag(int flagID);
