#pragma once
#include "game/screens/research/TechConfig.h"
#include "game/screens/research/TechContentView.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// One of the academy's trees, with what the chosen technology gives and the way to its next level.
class TechCommonViewController : public SimpleControllerBase
{
public:
    // Opens at this technology, or at the first.
    explicit TechCommonViewController(const TechTree &tree, std::int64_t chosen = 0)
        : tree(tree), chosen(chosen)
    {
    }

private:
    void loadView() override;
    void btnUpgradeView();
    void showChosen();
    void showResearch();
    Size treeSize() const; // what the research leaves of the page

    const TechTree &tree;
    std::int64_t chosen;
    Ref<TechContentView> view;
    Ref<TimeLBSpeedUpAndCancelView> bar; // while something of this tree is researched
    Part<Label> lab_title{this, "lab_title"}, lab_desc{this, "lab_desc"};
    Part<Button> btn_upgrade{this, "btn_upgrade"}, btn_look{this, "btn_look"};
};
