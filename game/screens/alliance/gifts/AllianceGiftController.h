#pragma once
#include "engine/text/Label.h"
#include "engine/widget/ProgressBar.h"
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/TableViewController.h"

// The boxes that the members' purchases of gold have brought the player, and how far these have raised the
// alliance's gifts.
class AllianceGiftController : public AlliancePage
{
private:
    void loadView() override;
    void showLevel();

    Part<Label> lab_level{this, "lab_level"}, lab_exp{this, "lab_exp"},
        lab_gift_count{this, "lab_gift_count"};
    Part<ProgressBar> bar_exp{this, "bar_exp"};
    Part<Button> btn_store_info{this, "btn_store_info"}, btn_recharge{this, "btn_recharge"};
    Part<SubTitleBase> caption{this, "caption"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
