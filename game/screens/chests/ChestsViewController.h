#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "game/ui/PlacePage.h"

// The chests: the free one and the points chest, and under them the eight slots for those won in battle.
class ChestsViewController : public PlacePage
{
public:
    ChestsViewController() : PlacePage("treasury.csb") {}

private:
    void loadView() override;
    void showArrows();
    // The banner that warns of a chest about to be lost. It comes twice at most.
    void addChestEffect();
    void showLoss();
    void setWarning(bool shown);

    int warnings = 0;
    Part<ScrollView> slots{this, "slots"};
    Part<Button> btn_up{this, "btn_up"}, btn_down{this, "btn_down"};
    Part<Node> panel_risk{this, "panel_risk"};
    Part<Sprite> img_risk{this, "img_risk"};
    Part<Label> lab_risk{this, "lab_risk"};
};

// The window about colours, ranks and points.
void showChestsHelp();
