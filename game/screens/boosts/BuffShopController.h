#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/screens/boosts/BoostPage.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// A kind of boost in the list of all, by its bonus; or the title that the player holds.
class BuffShopCell : public LayoutNode
{
public:
    BuffShopCell();
    void setData(int bonus);

private:
    void open();

    int bonus = 0;
    Part<Panel> panel_cell{this, "panel_cell"};
    Part<Sprite> img_icon{this, "img_icon"}, btn_to{this, "btn_to"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
};

// All boosts that there are, with the time of those that run.
class BuffShopController : public BoostPage
{
private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
