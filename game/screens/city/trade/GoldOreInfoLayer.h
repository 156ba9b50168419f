#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/ui/widgets/LayoutNode.h"

class GoldOreItem;

// What the gold mine does, and the one thing that the player can do about it: join an alliance, ask it for
// slaves, set them to work, or wait.
class GoldOreInfoLayer : public LayoutNode
{
public:
    GoldOreInfoLayer();

private:
    void initData();
    void showSlaves(const GoldOreItem &);
    void showWork(const GoldOreItem &);
    void requestSlaveEvent() const;

    bool isCanProduce = false;
    bool worked = false, toldOver = false; // the work was seen going on; its end was announced
    Part<Node> panel_not_join{this, "panel_not_join"}, panel_produce{this, "panel_produce"},
        panel_not_produce{this, "panel_not_produce"}, panel_clock{this, "panel_clock"};
    Part<Label> lab_slaves{this, "lab_slaves"}, lab_produce{this, "lab_produce"}, lab_time{this, "lab_time"};
    Part<ProgressBar> bar_slaves{this, "bar_slaves"};
    Part<Button> btn_request{this, "btn_request"};
};
