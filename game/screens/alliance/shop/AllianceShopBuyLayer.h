#pragma once
#include "engine/tree/Sprite.h"
#include "game/model/alliance/activities/AllianceOffer.h"
#include "game/ui/WindowBase.h"
#include "game/ui/widgets/CountControls.h"

// How many of an offer the player buys: for loyalty, for the fund or for medals.
class AllianceShopBuyLayer : public WindowBase
{
public:
    explicit AllianceShopBuyLayer(const AllianceOffer &);

private:
    void followStock();
    void refresh();
    void buy();

    AllianceOffer offer;
    CountControls count{this, CountControls::Rounding::Up, {"slider_count", "btn_down", "btn_up"}};
    Part<Label> lab_num{this, "lab_num"}, lab_total{this, "lab_total"};
    Part<Button> btn_buy{this, "btn_buy"};
};
