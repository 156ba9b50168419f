#pragma once
#include "engine/widget/Button.h"
#include "game/model/tasks/Medals.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/ui/WindowBase.h"

// What a medal gives now and at its next level. Here it is put on, taken off, or activated with gold.
class MedalView : public WindowBase
{
public:
    explicit MedalView(const Medal &);

private:
    void show();
    void showValues();
    void showActivation();
    void wear(int medalID);
    void askToActivate();

    const Medal medal;
    const AchievementLT::MedalRow level;
    Part<Node> img_level{this, "img_level"}, choices{this, "choices"}, line_time{this, "line_time"};
    Part<Label> lab_bonus{this, "lab_medal_bonus"}, lab_now{this, "lab_now"}, lab_next{this, "lab_next"},
        lab_times{this, "lab_times"}, lab_time{this, "lab_time"};
    Part<Button> btn_activate{this, "btn_activate"}, btn_wear{this, "btn_wear"},
        btn_remove{this, "btn_remove"}, btn_sure{this, "btn_sure"};
};
