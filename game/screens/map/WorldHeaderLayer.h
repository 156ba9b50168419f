#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/MapPoint.h"
#include "game/ui/widgets/LayoutNode.h"
#include <vector>

class MapLayer;

// Over the kingdom: the place that the player looks at, and buttons to find others.
class WorldHeaderLayer : public LayoutNode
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
    Part<Label> lab_pos{this, "lab_pos"};
    Part<Panel> btn_zoom{this, "btn_zoom"};
    Part<Node> Panel_slide{this, "Panel_slide"}, Panel_20{this, "Panel_20"}, img_waiting{this, "img_waiting"};
    std::vector<std::pair<Node *, Vec2>> sides; // these two, and where they stand
};
