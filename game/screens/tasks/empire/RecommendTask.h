#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/model/tasks/TaskItem.h"
#include "game/ui/widgets/LayoutNode.h"
#include <vector>

// The task that the game recommends, or the one of battle, with what it brings.
class RecommendTask : public LayoutNode
{
public:
    static constexpr double Height = 190;
    struct Choice {
        TaskItem task;
        bool isBattle = false;
    };
    // Of each order the first that is done, or else the first that is still to do.
    static std::vector<Choice> choices();

    RecommendTask();
    void setData(const Choice &);

private:
    void showRewards();
    void go() const;

    Choice shown;
    Part<Panel> btn_detail{this, "btn_detail"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_title{this, "lab_title"}, lab_desc{this, "lab_desc"}, lab_progress{this, "lab_progress"};
    Part<ProgressBar> bar{this, "bar"};
    Part<Button> btn_goto{this, "btn_goto"}, btn_finish{this, "btn_finish"};
};
