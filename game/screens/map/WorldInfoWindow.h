#pragma once
#include "engine/tree/Sprite.h"
#include "game/model/map/MapPoint.h"
#include "game/ui/WindowBase.h"

// What the player reads when he taps something on the map. He can keep the place as a bookmark.
class WorldInfoWindow : public WindowBase
{
public:
    struct Fact {
        std::string what, value;
    };
    struct Info {
        std::string name, picture;
        MapPoint point;
        std::vector<Fact> facts; // up to six
        collectType kind = collectType::emptyType;
    };
    explicit WorldInfoWindow(const Info &);

private:
    Part<Sprite> img_block{this, "img_block"};
    Part<Button> btn_mark{this, "btn_mark"};
};
