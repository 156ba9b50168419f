/*
 * Declares a page that holds a single level as its state, from which the picture, the text and the
 * rows follow.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/PlacePage.h"
#include "game/ui/widgets/TableViewController.h"
#include <algorithm>

// What each VIP level brings, one after the other.
class VIPLVDetailController : public PlacePage
{
public:
    // Level 0 would break the count from 1, so it opens on level 1.
    explicit VIPLVDetailController(int first) : PlacePage("treasury.csb"), level(std::max(1, first)) {}

private:
    void loadView() override;
    void browse(int step);

    int level;
    Part<TableViewController> list{this, "list"};
    Part<Node> img_vip{this, "img_vip"};
    Part<Label> lab_level{this, "lab_level"};
    Part<Button> btn_left{this, "btn_left"}, btn_right{this, "btn_right"};
};
