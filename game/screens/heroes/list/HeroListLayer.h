#pragma once
#include "engine/text/Label.h"
#include "game/ui/widgets/TableCell.h"
#include "game/ui/widgets/TableViewController.h"

// All of the player's heroes, those with a post first.
class HeroListLayer : public TableCell
{
public:
    explicit HeroListLayer(Size);

    // Its tab is chosen again.
    void refreshIfChanged();

private:
    TableViewController::Rows GetAllResourceCell();
    void refreshData();

    bool isUpdateList = false; // heroes have come or gone
    Part<Label> lab_count{this, "lab_count"};
    Part<TableViewController> list{this, "list"};
};
