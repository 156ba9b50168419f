#include "game/screens/map/MiniMapview.h"
#include "engine/tree/Sprite.h"
#include "game/core/gViewEvent.h"
#include "game/model/map/WorldMapLT.h"
#include "game/ui/screenJumps.h"

MiniMapview::MiniMapview(double width)
{
    setSize(width, width / 2);
    setTouchEnabled(true);
    setPressFeedback(false);

    auto land = make<Shape>();
    constexpr double Half = MapMaxX / 2.0;
    for (int zone = 1; zone <= 6; ++zone) {
        const double reach = Half * (7 - zone) / 6;
        drawSquare(*land, {Half - reach, Half - reach}, {Half + reach, Half + reach}, zoneColor(zone),
                   {1.5, {24, 48, 30, 160}});
    }
    // Water, row by row as far as it goes.
    constexpr Color Water{79, 155, 208};
    for (int x = 0; x < MapMaxX; ++x)
        for (int y = 0; y < MapMaxY; ++y) {
            const int begin = y;
            while (y < MapMaxY && !WorldMapLT::isPosCanBuild({x, y}))
                ++y;
            if (y > begin)
                drawSquare(*land, MapPoint{x, begin}, MapPoint{x + 1, y}, Water);
        }
    addChild(land);
    addMark({Half, Half}, "icon_word_holycity.png", 40);
}

Color MiniMapview::zoneColor(int zone)
{
    constexpr Color colors[] = {{125, 185, 85}, {158, 196, 92}, {196, 200, 98},
                                {216, 178, 92}, {214, 142, 84}, {196, 100, 80}};
    return colors[std::clamp(zone, 1, 6) - 1];
}

Vec2 MiniMapview::mapPosFromTilePos(Vec2 tile) const
{
    return {width() / 2 * (1 - (tile.x - tile.y) / MapMaxX),
            height() * (1 - (tile.x + tile.y) / 2 / MapMaxX)};
}

MapPoint MiniMapview::TilePosFromMapPos(Vec2 point) const
{
    const double across = (1 - 2 * point.x / width()) * MapMaxX,
                 down = (1 - point.y / height()) * 2 * MapMaxX;
    return {int(std::floor((down + across) / 2)), int(std::floor((down - across) / 2))};
}

void MiniMapview::drawSquare(Shape &shape, Vec2 from, Vec2 to, Color color, Stroke border) const
{
    shape.polygon({mapPosFromTilePos(from), mapPosFromTilePos({from.x, to.y}), mapPosFromTilePos(to),
                   mapPosFromTilePos({to.x, from.y})},
                  color, border);
}

void MiniMapview::addMark(Vec2 tile, const char *picture, double size)
{
    auto mark = make<Sprite>(picture);
    mark->setSize(size, size);
    mark->setPosition(mapPosFromTilePos(tile));
    addChild(mark, 1);
}

void MiniMapview::tapped(const Touch &touch)
{
    const MapPoint tile = TilePosFromMapPos(ownPoint(touch.point));
    if (tile.isOnMap())
        gViewEvent().dispatch(event_tiaozhuang_world_change, MapPlace{tile});
}
