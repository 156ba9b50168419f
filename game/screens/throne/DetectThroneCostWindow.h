#pragma once
#include "game/core/constants/map.h"
#include "game/ui/WindowBase.h"

// Before scouts look into the throne, a barracks or a camp: what they ask for it.
class DetectThroneCostWindow : public WindowBase
{
public:
    DetectThroneCostWindow(MapBlockCate, int throneID);
};
