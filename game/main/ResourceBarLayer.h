#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"

// What lies in the stores: food, wood, stone, ore and silver.
class ResourceBarLayer : public Node, public Parts
{
public:
    ResourceBarLayer();

private:
    void refreshResource();

    Part<Label> lab_food{this, "lab_food"}, lab_wood{this, "lab_wood"}, lab_stone{this, "lab_stone"},
        lab_ore{this, "lab_ore"}, lab_silver{this, "lab_silver"};
};
