#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/widgets/TableViewController.h"

// The gifts of the castle's levels that the player hasn't taken yet, and a glimpse of the next ones.
class LVGiftLayer : public TableViewController
{
public:
    LVGiftLayer(ObjectId castle, Size);

private:
    Rows GetAllResourceCell() const;

    ObjectId castle;
};
