#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Panel.h"
#include "game/model/tasks/Medals.h"
#include "game/ui/widgets/LayoutNode.h"

// A medal on the wall: grey until it is earned, and glowing while it is worn or activated.
class WallMedalCell : public LayoutNode
{
public:
    struct Entry {
        Medal data;
        bool isTouch = false; // it is the player's own
    };
    WallMedalCell();
    void setData(const Entry &);

private:
    void showActivation();

    Medal medal;
    Part<Panel> btn_medal{this, "btn_medal"};
    Part<Node> glow_worn{this, "glow_worn"}, glow_active{this, "glow_active"};
    Part<Label> lab_name{this, "lab_name"}, lab_bonus{this, "lab_bonus"};
};
