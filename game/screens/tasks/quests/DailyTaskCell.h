#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/tables/TableCell.h"
#include "game/model/tasks/TimedQuests.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <functional>
#include <memory>

// One quest: how good it is, how long it takes, and what the player can do with it now.
class DailyTaskCell : public LayoutNode
{
public:
    struct Row {
        Quest info;
        std::shared_ptr<const TimeInfo> timeInfo; // of whichever quest of its list runs
        std::function<void()> callback;           // folds it out, or in again
        std::function<void()> start;              // begins it
        PairList rewards;                         // while it is folded out
        double height() const;
    };

    DailyTaskCell();
    void setData(const Row &);

private:
    void showQuality();
    void showState();
    void showRewards();
    void act();

    Row row;
    Ref<Node> rewards;
    Part<Node> quest{this, "quest"}, line_duration{this, "line_duration"};
    Part<Panel> btn_fold{this, "btn_fold"};
    Part<Sprite> img_quality{this, "img_quality"}, img_fold{this, "img_fold"};
    Part<Label> lab_name{this, "lab_name"}, lab_duration{this, "lab_duration"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<Button> btn_action{this, "btn_action"};
};
