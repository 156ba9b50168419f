#pragma once
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/TableViewController.h"

// Strengthens a kind of troops with fragments and slaves, and shows what any higher level would bring. For a
// kind that fragments have yet to unlock, it does that.
class ArmFragmentLayer : public WindowBase
{
public:
    explicit ArmFragmentLayer(std::int64_t troopID);

private:
    int level() const;
    void fill();
    void showCosts();
    void preview(int level);
    TableViewController::Rows GetAllResourceCell() const;
    void btnUseCallback();

    const std::int64_t troop;
    const int topLevel;
    int shownLevel = 0, previewed = 1;
    Part<TroopIcon> img_arm_icon{this, "img_arm_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_own{this, "lab_own"}, lab_expend{this, "lab_expend"},
        lab_cur_level{this, "lab_cur_level"}, lab_next_level{this, "lab_next_level"},
        lab_top_level{this, "lab_top_level"};
    Part<Node> panel_levels{this, "panel_levels"};
    Part<Button> btn_use{this, "btn_use"}, btn_left{this, "btn_left"}, btn_right{this, "btn_right"};
    Part<TableViewController> list{this, "list"};
};
