#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/CheckBox.h"
#include "game/model/alliance/activities/AllianceOffer.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>

// A row of the alliance's shops: the goods, their stock and stars, and a price or a star to tap.
class AllianceShopNewCell : public LayoutNode
{
public:
    AllianceShopNewCell();
    void setData(const AllianceOffer &);

private:
    std::string stockLine() const;
    void showStars();
    void toggleStar();
    bool isMarked() const;

    AllianceOffer offer;
    Part<Panel> img_bg{this, "img_bg"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_detail{this, "lab_detail"}, lab_own{this, "lab_own"},
        lab_star{this, "lab_star"}, lab_price{this, "lab_price"};
    Part<Button> btn_star{this, "btn_star"}, btn_exchange{this, "btn_exchange"};
    Part<CheckBox> check_star{this, "check_star"};
};

// The picture of loyalty, the fund or medals of honour.
const char *allianceCoin(std::int64_t currency);
