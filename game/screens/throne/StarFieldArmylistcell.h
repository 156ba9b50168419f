#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/PlayerPortrait.h"

// One army in a building of the throne. A tap shows its troops; the player's own can be called home.
class StarFieldArmylistcell : public LayoutNode
{
public:
    StarFieldArmylistcell();
    void setData(const Garrison &);

private:
    Garrison garrison;
    Part<Panel> panel_cell{this, "panel_cell"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Sprite> img_arrow{this, "img_arrow"};
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"};
    Part<Button> btn_recall{this, "btn_recall"};
};
