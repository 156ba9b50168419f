/*
 * Declares the VIP page, of which only the constructor is public: it hands the layout name to
 * PlacePage, while loadView, refreshVIP and timeUpdate stay private to the class.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/ui/PlacePage.h"
#include "game/ui/widgets/TableViewController.h"

// The player's VIP level: how far the next one is, how long it is active, and what it brings.
class VIPController : public PlacePage
{
public:
    VIPController() : PlacePage("treasury.csb") {}

private:
    void loadView() override;
    void refreshVIP();
    void timeUpdate();

    // What ties a member to its widget is the string given to Part, not the member's own name, so
    // the two have to be changed separately.
    Part<TableViewController> list{this, "list"};
    Part<Node> img_icon{this, "img_icon"}, Image_29{this, "Image_29"};
    Part<Label> lab_vip_lv{this, "lab_vip_lv"}, lab_exp_info{this, "lab_exp_info"},
        lab_cur_vip{this, "lab_cur_vip"}, lab_next_vip{this, "lab_next_vip"},
        Label_state{this, "Label_state"}, lab_cur_time{this, "lab_cur_time"},
        lab_have_get_exp{this, "lab_have_get_exp"}, Label_Desc{this, "Label_Desc"};
    Part<ProgressBar> LoadingBar_vipexp{this, "LoadingBar_vipexp"};
    Part<Button> Button_openvip{this, "Button_openvip"}, Button_addexp{this, "Button_addexp"},
        btn_more{this, "btn_more"}, btn_info{this, "btn_info"};
};
