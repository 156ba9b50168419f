#pragma once
#include "engine/text/Label.h"
#include "game/core/ObjectId.h"
#include "game/ui/widgets/CountControls.h"
#include "game/ui/widgets/LayoutNode.h"

// The player pours experience from the pool into one hero, and sees beforehand what level that brings.
class HeroExpCell : public LayoutNode
{
public:
    explicit HeroExpCell(ObjectId hero);

private:
    void initData();
    void playPoolEffect();
    void update();
    void use() const;

    const ObjectId hero;
    CountControls amount{this, CountControls::Rounding::Down, {.slider = "slider"}};
    Part<Button> btn_use{this, "btn_use"}, btn_info{this, "btn_info"};
    Part<Label> lab_amount{this, "lab_amount"}, lab_level{this, "lab_level"}, lab_next{this, "lab_next"};
    Part<Node> panel_role{this, "panel_role"}, img_pool{this, "img_pool"};
};
