#pragma once
#include "engine/text/Label.h"
#include "game/core/ObjectId.h"
#include "game/ui/widgets/LayoutNode.h"

// What the altar does for the player's heroes at its present level.
class HeroAltarLayer : public LayoutNode
{
public:
    HeroAltarLayer(ObjectId altar, Size);

private:
    void fill();

    const ObjectId altar;
    Part<Label> lab_add{this, "lab_add"}, lab_obj{this, "lab_obj"}, lab_get{this, "lab_get"};
};
