#pragma once
#include "game/ui/WindowBase.h"
#include <vector>

struct HonorPlace;

// Where the player's own points in the hall of fame come from.
class HallPointLayer : public WindowBase
{
public:
    HallPointLayer();
};

// The same of any player, by his finished targets.
class HallofFamousLayer : public WindowBase
{
public:
    explicit HallofFamousLayer(const std::vector<HonorPlace> &);
};
