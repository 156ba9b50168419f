/*
 * Joins the data of one choice with the cell that draws it. The cell keeps no copy, so a changed
 * count or selection shows only after another setData.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/goods/BagMgr.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// A gem or material that the player may choose from a grid.
struct ObjectChoice {
    BagEntry data;
    bool isSelected = false;
    // Passed on to btn_object; the cell does not change isSelected on a tap.
    std::function<void()> btnlisten;
};

class ObjectCell : public LayoutNode
{
public:
    ObjectCell();
    void setData(const ObjectChoice &);

private:
    Part<Button> btn_object{this, "btn_object"};
    Part<Sprite> img_object{this, "img_object"}, img_obj_bk{this, "img_obj_bk"},
        img_select{this, "img_select"};
    Part<Label> lab_obj_level{this, "lab_obj_level"}, lab_obj_num{this, "lab_obj_num"};
};
