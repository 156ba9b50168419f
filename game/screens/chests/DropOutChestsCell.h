#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/rules/chests/DropChest.h"
#include "game/ui/widgets/LayoutNode.h"

// One of the eight slots for chests won in battle. An extra one has a strip with its lock or its time.
class DropOutChestsCell : public LayoutNode
{
public:
    explicit DropOutChestsCell(int index);

private:
    void initData();
    void showStrip(const DropChest &);
    void hop(bool);
    void chestTapped();
    void collect(const DropChest &);
    void offerSlot();

    const int index;      // from 1
    Ref<Armature> opened; // while the chest is being collected
    Vec2 iconPlace;
    Part<Panel> btn_slot{this, "btn_slot"}, btn_strip{this, "btn_strip"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Node> ani_glow{this, "ani_glow"}, panel_price{this, "panel_price"}, img_lock{this, "img_lock"},
        img_hourglass{this, "img_hourglass"};
    Part<Label> lab_title{this, "lab_title"}, lab_name{this, "lab_name"}, lab_price{this, "lab_price"},
        lab_strip{this, "lab_strip"};
};
