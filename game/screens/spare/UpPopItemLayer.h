#pragma once
#include "engine/widget/Panel.h"
#include "game/screens/goods/goodsLook.h"
#include <vector>

// Up to eight gains on a strip that slides up from the foot of the screen. It leaves after three seconds, or
// at a tap anywhere.
class UpPopItemLayer : public Panel
{
public:
    explicit UpPopItemLayer(const std::vector<Reward> &);

private:
    void slideAway();

    Ref<Panel> strip;
};
