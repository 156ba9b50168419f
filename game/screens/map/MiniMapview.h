#pragma once
#include "engine/effect/Shape.h"
#include "engine/widget/Widget.h"
#include "game/core/MapPoint.h"
#include <functional>

// The whole kingdom at a glance: its six zones with their names, its lakes and the throne.
class MiniMapview : public Widget
{
public:
    // `chosen` hears where on the screen the player has tapped which tile.
    MiniMapview(double width, std::function<void(Vec2 finger, MapPoint)> chosen = nullptr);

    Vec2 mapPosFromTilePos(Vec2 tile) const;
    MapPoint TilePosFromMapPos(Vec2 point) const;
    void showZones(bool);

    static void jumpToMapWorld(MapPoint);

protected:
    void tapped(const Touch &) override;

private:
    void drawSquare(Shape &, Vec2 from, Vec2 to, Color, Stroke = {}) const;
    void addZones();
    void addLakes();
    void addZoneNames();

    std::function<void(Vec2, MapPoint)> chosen;
    Ref<Shape> zones = make<Shape>();
    Ref<Node> zoneNames = make<Node>();
};
