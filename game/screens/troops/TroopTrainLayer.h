#pragma once
#include "game/screens/troops/CostBar.h"
#include "game/ui/widgets/CountControls.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <string>

// Builds the wall's traps: one slider says how many of a kind there should be; more are built, fewer are
// taken down. While that kind is being built, its time stands here instead.
class TroopTrainLayer : public LayoutNode
{
public:
    TroopTrainLayer();

    void setData(std::int64_t trapID);
    double shownHeight() const { return (panel_queue->isVisible() ? panel_queue : panel_train)->height(); }
    // "120/400"
    static std::string capacityText();

private:
    std::int64_t startValue(std::int64_t top) const;
    void refresh();
    void showTraining(std::int64_t count);
    void train(Button &, ProductionMode);

    std::int64_t trap = 0, owned = 0;
    std::int64_t selection =
        0; // what the player chose last, which carries over to a kind that he has none of
    bool enough = false, isChosen = false; // the number is the player's own, and stays until he orders it
    bool hasDismissed = false;

    CountControls wanted{this};
    Part<CostBar> costs{this, "costs"};
    Part<Node> panel_train{this, "panel_train"}, panel_queue{this, "panel_queue"},
        panel_build{this, "panel_build"}, lab_dismiss_tip{this, "lab_dismiss_tip"};
    Part<TimeLBSpeedUpAndCancelView> queue_bar{this, "queue_bar"};
    Part<Label> lab_capacity{this, "lab_capacity"}, lab_count{this, "lab_count"}, lab_time{this, "lab_time"},
        lab_gold{this, "lab_trap_gold"};
    Part<Button> btn_info{this, "btn_info"}, btn_train{this, "btn_train"}, btn_instant{this, "btn_instant"},
        btn_dismiss{this, "btn_dismiss"};
};
