#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/ui/widgets/LayoutNode.h"

// One kind of draw: what it may bring, what it costs, and when it is free.
class BuyHeroCell : public LayoutNode
{
public:
    explicit BuyHeroCell(BuyHeroType);

protected:
    void showFigure(std::int64_t kind, bool moving);

    Part<Node> panel_hero{this, "panel_hero"};
    Part<Label> lab_desc{this, "lab_desc"}, lab_time{this, "lab_time"};
    Part<Button> btn_once{this, "btn_once"}, btn_ten{this, "btn_ten"};

private:
    DrawPrice price() const { return buyHeroMgr().getRecruitMoney(buyType); }
    void showPrice();
    void drawCallback(DrawCount);
    std::int64_t timeToFree() const;

    const BuyHeroType buyType;
    Part<Label> lab_price{this, "lab_price"}, lab_price_ten{this, "lab_price_ten"};
};
