#pragma once
#include "game/rules/troops/TroopItem.h"
#include "game/screens/troops/CostBar.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

// The wounded: the player chooses how many of each kind to heal, with resources or at once for gold.
class HealingView : public LayoutNode
{
public:
    explicit HealingView(Size);

private:
    void listen();

    TableViewController::Rows GetAllResourceCell();
    void addTroopList(std::int64_t troopID, std::int64_t count);
    void followWounded();
    void showCure();
    void showChoice();
    void heal(Button &, ProductionMode);

    TroopCounts CureList;  // who is chosen
    bool isChosen = false; // by the player
    bool isCovered = false;

    Part<Node> panel_list{this, "panel_list"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> empty{this, "empty"};
    Part<TimeLBSpeedUpAndCancelView> cure_bar{this, "cure_bar"};
    Part<CostBar> costs{this, "costs"};
    Part<Label> lab_heal_limit{this, "lab_heal_limit"}, lab_heal_total{this, "lab_heal_total"},
        lab_time{this, "lab_time"}, lab_gold{this, "lab_cure_gold"};
    Part<Button> btn_craft_time{this, "btn_craft_time"}, btn_craft_now{this, "btn_craft_now"};
};
