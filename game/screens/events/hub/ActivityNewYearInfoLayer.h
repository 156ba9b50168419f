#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/rules/events/PointEvent.h"
#include "game/ui/UIViewController.h"
#include <vector>

// The festival's three boxes, of which the player opens any for his points, with the rules and the prizes.
class ActivityNewYearInfoLayer : public SimpleControllerBase
{
private:
    void loadView() override;
    void showFestival();
    void showProgress();
    void openChest(Button &, const char *animation);

    Ref<Armature> opening;
    std::vector<PointEvent::BoxPrize> shownPrizes;
    Part<Label> lab_rule{this, "lab_rule"}, lab_score{this, "lab_score"}, lab_chance{this, "lab_chance"},
        lab_time{this, "lab_time"};
    Part<ListView> prizes{this, "prizes"};
};
