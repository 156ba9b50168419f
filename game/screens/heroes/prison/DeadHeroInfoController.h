#pragma once
#include "engine/text/Label.h"
#include "game/core/ObjectId.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"

// A dead hero: what it keeps, when it comes back by itself, and the item that calls it back at once.
class DeadHeroInfoController : public SimpleControllerBase
{
public:
    explicit DeadHeroInfoController(ObjectId hero) : hero(hero) {}

private:
    void loadView() override;

    const ObjectId hero;
    Part<Node> panel_hero_node{this, "panel_hero_node"}, panel_time{this, "panel_time"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc1{this, "lab_desc1"}, lab_desc2{this, "lab_desc2"},
        lab_title_time{this, "lab_title_time"}, lab_time{this, "lab_time"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
