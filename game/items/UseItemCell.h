#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/TimeInfo.h"
#include "game/widgets/TableCell.h"

class Label;

// A speed-up that the player owns, for something under way.
struct SpeedUpItem {
    std::int64_t ObjectID = 0, count = 0;
    std::shared_ptr<const TimeInfo> timeInfo;
};

// Its row: what it does, how many there are, and a button that uses one.
class UseItemCell : public TableCell
{
public:
    UseItemCell();
    void setData(const SpeedUpItem &);

private:
    void use();

    SpeedUpItem item;
    Part<Panel> img_bg{this, "img_bg"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_desc{this, "lab_desc"}, lab_detail{this, "lab_detail"}, lab_ownnum{this, "lab_ownnum"};
    Part<Button> btn_buy_new{this, "btn_buy_new"};
};
