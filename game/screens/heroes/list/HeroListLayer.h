#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"

// All of the player's heroes, those with a post first.
class HeroListLayer : public LayoutNode
{
public:
    explicit HeroListLayer(Size);

private:
    TableViewController::Rows GetAllResourceCell();

    Part<Label> lab_count{this, "lab_count"};
    Part<TableViewController> list{this, "list"};
};
