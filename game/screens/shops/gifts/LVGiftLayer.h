#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/widgets/TableViewController.h"

// The gifts of the castle's levels that the player hasn't taken yet, and a glimpse of the next ones.
class LVGiftLayer : public Node
{
public:
    LVGiftLayer(ObjectId castle, Size);

private:
    TableViewController::Rows GetAllResourceCell() const;

    ObjectId castle;
    Ref<TableViewController> list;
};
