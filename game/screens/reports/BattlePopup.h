#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/widget/Panel.h"
#include "game/model/reports/BattleReport.h"

// The news of a battle over whatever the player looks at, between two banners. A tap closes it once nothing
// moves any more.
class BattlePopup : public Node, public Parts
{
protected:
    BattlePopup(const char *layout, const BattleReport &, const char *sound);

    void close();
    // Ends with the popup's removal.
    virtual void playCloseAction() = 0;

    bool busy = true;
    Part<Node> img_top{this, "img_top"}, img_bottom{this, "img_bottom"}, panel{this, "panel"},
        img_tip{this, "img_tip"};

private:
    Part<Panel> veil{this, "veil"};
    Part<Label> lab_rival{this, "lab_rival"};
};
