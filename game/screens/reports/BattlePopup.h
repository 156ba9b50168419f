#pragma once
#include "engine/text/Label.h"
#include "game/model/reports/BattleReport.h"
#include "game/ui/effects/Celebration.h"

// The news of a battle over whatever the player looks at, between two banners.
class BattlePopup : public Celebration
{
protected:
    BattlePopup(const char *layout, const BattleReport &, const char *sound);

    void leave() override { img_tip->setVisible(false); }

    Part<Node> img_top{this, "img_top"}, img_bottom{this, "img_bottom"}, panel{this, "panel"},
        img_tip{this, "img_tip"};

private:
    Part<Label> lab_rival{this, "lab_rival"};
};
