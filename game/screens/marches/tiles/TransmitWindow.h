#pragma once
#include "engine/tree/Sprite.h"
#include "game/core/MapPoint.h"
#include "game/ui/WindowBase.h"

// Moves the player's city to a tile, or next to it where there is room. Without the item for that, its button
// buys one first.
class TransmitWindow : public WindowBase
{
public:
    explicit TransmitWindow(MapPoint);

private:
    void showItems();
    void btnTransmitCallback();

    const MapPoint point;

    Part<Sprite> img_item{this, "img_item"};
    Part<Label> lab_pos{this, "lab_pos"}, lab_desc{this, "lab_desc"}, lab_own{this, "lab_own"},
        lab_gold{this, "lab_gold"};
    Part<Node> panel_price{this, "panel_price"};
    Part<Button> btn_transmit{this, "btn_transmit"};
};
