/*
 * Declares a banner that keeps only the number of its offer and reads the offer's data through it.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"

// A timed offer as a banner over the packs.
class FirstPay : public LayoutNode
{
public:
    explicit FirstPay(int offer);

private:
    void show();

    // Looked up at each use, so no pointer to replaced data is held.
    int id;
    Part<Panel> img_banner{this, "img_banner"};
    Part<Label> lab_title{this, "lab_title"}, lab_gold{this, "lab_gold"}, lab_percent{this, "lab_percent"},
        lab_limit{this, "lab_limit"}, lab_time{this, "lab_time"};
    Part<Button> btn_offer{this, "btn_offer"}, btn_more{this, "btn_offer_more"};
};
