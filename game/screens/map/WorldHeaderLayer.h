#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/MapPoint.h"

class MapLayer;

// Over the kingdom: the place that the player looks at, and buttons to find others.
class WorldHeaderLayer : public Node, public Parts
{
public:
    explicit WorldHeaderLayer(MapLayer &);

    void setPos(MapPoint);
    // The player waits for the map.
    void setWaiting(bool);

private:
    void setFullScreen(bool);

    MapPoint shown{-1, -1};
    bool full = false;
    Ref<Node> spinner;
    Part<Label> lab_pos{this, "lab_pos"};
    Part<Panel> btn_zoom{this, "btn_zoom"};
    Part<Node> Panel_slide{this, "Panel_slide"}, Panel_20{this, "Panel_20"};
    std::vector<std::pair<Node *, Vec2>> sides; // these two, and where they stand
};
