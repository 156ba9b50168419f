#pragma once
#include "engine/widget/ListView.h"
#include "game/core/ObjectId.h"

// The city at a glance: its name and place, its army, and what it makes and holds of each resource.
class MainDetailLayer : public ListView
{
public:
    MainDetailLayer(ObjectId castle, Size);
};
