#pragma once
#include "engine/text/Label.h"
#include "game/screens/boosts/BoostPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// What makes one resource grow faster: the player's items for it, or where to get some.
class BuffResourcesController : public BoostPage
{
public:
    explicit BuffResourcesController(int Detail) : Detail(Detail) {}

private:
    void loadView() override;

    int Detail; // the bonus
    Part<TableViewController> list{this, "list"};
    Part<Node> nothing{this, "nothing"};
    Part<Label> lab_desc1{this, "lab_desc1"}, lab_desc2{this, "lab_desc2"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
