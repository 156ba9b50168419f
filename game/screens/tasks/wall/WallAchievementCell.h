#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/model/tasks/TaskItem.h"
#include "game/ui/widgets/LayoutNode.h"

// The next level of an achievement: a star for each that is reached, how far this one is, and its reward.
class WallAchievementCell : public LayoutNode
{
public:
    WallAchievementCell();
    void setData(const TaskItem &);

private:
    void showReward();

    int TaskID = 0;
    Part<Sprite> img_icon{this, "img_icon"}, img_reward{this, "img_reward"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"}, lab_progress{this, "lab_progress"},
        lab_reward{this, "lab_reward"};
    Part<ProgressBar> bar{this, "bar"};
    Part<Button> btn_get{this, "btn_get"};
};
