#pragma once
#include "engine/tree/Sprite.h"
#include "game/widgets/NumJump.h"

// Who the player is: portrait, name, power, VIP level and gold, over the city.
class MainHeaderLayer : public Node, public Parts
{
public:
    static constexpr double Height = 104;

    MainHeaderLayer();

private:
    void refresh();

    Part<Sprite> img_head{this, "img_head"};
    Part<Label> lab_name{this, "lab_name"}, lab_vip{this, "lab_vip"};
    NumJump lab_power_value{this, "lab_power_value"}, lab_gold{this, "lab_gold"};
};
