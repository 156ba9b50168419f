#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"

// Congratulates the player on an achievement. Its button claims the reward; a tap beside it leaves that for
// later.
class GetMedalView : public Node, public Parts
{
public:
    explicit GetMedalView(int achievementID);

private:
    void shine();
    void close();

    bool isOpen = false; // neither coming nor going
    Part<Panel> veil{this, "medal_veil"};
    Part<Node> card{this, "card"}, rays{this, "rays"};
    Part<Label> lab_name{this, "lab_name"}, lab_content{this, "lab_content"};
    Part<Button> btn_get{this, "btn_get_medal"};
};
