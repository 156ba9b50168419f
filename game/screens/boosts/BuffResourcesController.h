#pragma once
#include "game/screens/boosts/BoostKindPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"

// What makes one resource grow faster: the player's items for it, or where to get some.
class BuffResourcesController : public BoostKindPage
{
public:
    explicit BuffResourcesController(int Detail) : BoostKindPage(Detail) {}

private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
    Part<Node> nothing{this, "nothing"};
    Part<Label> lab_desc1{this, "lab_desc1"}, lab_desc2{this, "lab_desc2"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
