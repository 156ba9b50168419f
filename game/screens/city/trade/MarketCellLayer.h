#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/city/MarketLogic.h"
#include "game/ui/widgets/LayoutNode.h"

// An ally in the market: where he lives, how long a transport takes, and what he asks for.
class MarketCellLayer : public LayoutNode
{
public:
    MarketCellLayer();
    void setData(const TradePartner &);

private:
    void showMember();
    void showRequest();
    void help() const;
    void askToVisit() const;

    TradePartner partner;
    Part<Sprite> img_rank{this, "img_rank"}, img_res_1{this, "img_res_1"}, img_res_2{this, "img_res_2"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"}, lab_res_time{this, "lab_res_time"};
    Part<Panel> panel_time{this, "panel_time"};
    Part<Node> Panel_res{this, "Panel_res"};
    Part<Button> btn_help{this, "btn_help"};
};
