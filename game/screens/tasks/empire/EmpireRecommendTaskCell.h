#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"

// The bar on the main screen that names the next task and leads to it. Its chest holds the rewards that wait,
// and for new players a finger points at it whenever the city lies idle.
class EmpireRecommendTaskCell : public LayoutNode
{
public:
    EmpireRecommendTaskCell();

private:
    void showTask();
    void showRewards();
    void showFestival();
    void claim();
    void go() const;
    void guideNewcomer();
    void waitToPoint();

    Subscription idling;
    Part<Node> bar{this, "task_bar"}, finger{this, "img_finger"};
    Part<Panel> img_bk{this, "img_bk"};
    Part<Label> lab_next_task{this, "lab_next_task"};
    Part<Button> btn_reward{this, "btn_task_reward"};
};
