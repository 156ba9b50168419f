#pragma once
#include "game/screens/troops/CostBar.h"
#include "game/ui/widgets/CountControls.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <optional>

struct QueueOrder;

// How many of a kind to train, what they cost and how long they take; while they are in training, its time.
class TrainingPanel : public LayoutNode
{
public:
    TrainingPanel();

    void setBuilding(std::int64_t kind);
    // An amount to begin with, in place of the most that the player can pay.
    void setPreset(std::int64_t count) { selectCount = count; }
    // Shows a kind, with the amount to begin with. What the player has chosen stays until it is in training.
    void setTroop(std::int64_t troopID);
    // The building trains the kind that is shown.
    bool isTrainingIt() const;

private:
    std::optional<QueueOrder> underWay() const;
    std::int64_t marchSize() const;
    void refreshData();
    void order(Button &, ProductionMode);
    void btnProInstant() { order(*btn_pro_instant, isMeed ? PM_Instant : PM_Replace); }

    std::int64_t building = 0, troop = 0, selectCount = 0;
    QueueType queue = NoDefineQue;
    bool isMeed = false; // the player has all that it costs
    bool isChosen = false;

    CountControls amount{this};
    Part<CostBar> costs{this, "costs"};
    Part<Node> panel_resource{this, "panel_resource"};
    Part<TimeLBSpeedUpAndCancelView> barlayer{this, "barlayer"};
    Part<Label> lab_count{this, "lab_count"}, lab_time{this, "lab_time"}, lab_dm_count{this, "lab_dm_count"};
    Part<Button> btn_product_army{this, "btn_product_army"}, btn_pro_instant{this, "btn_pro_instant"};
};
