#pragma once
#include "game/screens/goods/goodsLook.h"
#include <vector>

// Gains that grow out of the middle of the screen and sink away, one batch after the other.
struct ShowResource {
    static void show(const std::vector<Reward> &batch);
};
