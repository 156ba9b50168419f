#pragma once
#include "engine/tree/Node.h"
#include <cstdint>

// How good a kind of troops is: a row of stars as high as the widget, from where the reading begins.
class TroopStars : public Node
{
public:
    void setTroop(std::int64_t troopID);
};
