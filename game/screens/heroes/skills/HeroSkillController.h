#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/research/TechContentView.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TabBar.h"

// A hero spends its skill points in the trees of the three posts; only the tree of the post that it holds
// counts.
class HeroSkillController : public SimpleControllerBase
{
public:
    explicit HeroSkillController(ObjectId hero) : hero(hero) {}

private:
    void loadView() override;
    void showTree(int tab);
    void showChosen();
    void resetSkills() const;

    const ObjectId hero;
    std::int64_t chosen = 0;
    Ref<TechContentView> view;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_tree{this, "panel_tree"};
    Part<Label> lab_points{this, "lab_points"}, lab_tip{this, "lab_tip"}, lab_title{this, "lab_title"},
        lab_desc{this, "lab_desc"};
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_look{this, "btn_look"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
