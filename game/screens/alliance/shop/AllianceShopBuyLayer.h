#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Slider.h"
#include "game/screens/alliance/shop/AllianceGoodsWindow.h"

// How many of an offer the player buys: for loyalty, for the fund or for medals.
class AllianceShopBuyLayer : public AllianceGoodsWindow
{
public:
    explicit AllianceShopBuyLayer(const AllianceOffer &);

private:
    void setCount(std::int64_t);
    void buy();

    const std::int64_t limit;
    std::int64_t count = 0;
    bool movingSlider = false;
    Part<Label> lab_num{this, "lab_num"}, lab_total{this, "lab_total"};
    Part<Slider> slider_count{this, "slider_count"};
    Part<Button> btn_down{this, "btn_down"}, btn_up{this, "btn_up"}, btn_buy{this, "btn_buy"};
};
