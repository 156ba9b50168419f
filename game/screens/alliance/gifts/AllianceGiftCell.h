#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/activities/AllianceGifts.h"
#include "game/ui/widgets/LayoutNode.h"

// A gift box, with the time for which it can still be opened.
class AllianceGiftCell : public LayoutNode
{
public:
    AllianceGiftCell();
    void setData(const GiftBox &);

private:
    GiftBox box;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"};
    Part<Button> btn_open{this, "btn_open"};
};
