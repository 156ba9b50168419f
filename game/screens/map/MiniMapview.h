#pragma once
#include "engine/effect/Shape.h"
#include "engine/widget/Widget.h"
#include "game/model/map/MapPoint.h"

// The whole kingdom at a glance: its six zones, its lakes and the throne. A tap leads there.
class MiniMapview : public Widget
{
public:
    explicit MiniMapview(double width);

    Vec2 mapPosFromTilePos(Vec2 tile) const;
    MapPoint TilePosFromMapPos(Vec2 point) const;
    // The colour of a zone, 1 at the edge to 6 around the throne.
    static Color zoneColor(int zone);

protected:
    void tapped(const Touch &) override;

private:
    void drawSquare(Shape &, Vec2 from, Vec2 to, Color, Stroke = {}) const;
    void addMark(Vec2 tile, const char *picture, double size);
};
