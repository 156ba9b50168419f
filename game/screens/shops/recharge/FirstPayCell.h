#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// A line of the recharge page: a pack of gold, or the way to the growth fund or to other ways of paying.
class FirstPayCell : public LayoutNode
{
public:
    struct Entry {
        RechargeRow row;
        int place = 0; // among the packs, from 1
        std::function<void(const Node &button)> tapped;
    };
    FirstPayCell() { UseCSBFile("first_pay_cell.csb"); }
    void setData(const Entry &);

private:
    void showPack(const RechargeData &, int place);
    void showWay(const char *icon, const std::string &title, const std::string &text,
                 const std::string &button);

    Part<Node> img_hot{this, "img_hot"}, img_ribbon{this, "img_ribbon"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_detail{this, "lab_detail"};
    Part<Button> btn_pay{this, "btn_pay"};
};
