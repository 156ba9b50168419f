#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/effects/Celebration.h"

// Congratulates the player on an achievement. Its button claims the reward; a tap beside it leaves that for
// later.
class GetMedalView : public Celebration
{
public:
    explicit GetMedalView(int achievementID);

private:
    void leave() override { springAway(*card); }

    Part<Node> card{this, "card"}, img_light{this, "img_light"};
    Part<Label> lab_name{this, "lab_name"}, lab_content{this, "lab_content"};
    Part<Button> btn_get{this, "btn_get_medal"};
};
