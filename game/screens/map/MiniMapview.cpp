/*
 * Draws the whole kingdom as a diamond twice as wide as it is high and reports which tile is
 * tapped. Zones, lakes and the throne are placed through mapPosFromTilePos(), and taps go back
 * through its inverse, TilePosFromMapPos(), so the two must be changed together. Both use the
 * widget's size, which the constructor therefore sets before it draws. Zone borders and names are
 * nodes of their own, so that showZones() can hide them.
 */
#include "game/screens/map/MiniMapview.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/MoreInformation.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr double Half = MapMaxX / 2.0;

// From the kingdom's edge to the throne.
constexpr const char *allZones[] = {"resource_one",  "resource_two",  "resource_three",
                                    "resource_four", "resource_five", "resource_six"};
constexpr int Zones = std::size(allZones);

// The lowest and the highest level in a zone.
std::string levelsIn(int zone, const std::vector<WorldTileRow> &rows)
{
    // 0 means that no row has matched yet, so a zone without rows reads [0,0]. Levels 3, 5 and 4
    // give [3,5].
    int least = 0, most = 0;
    for (const WorldTileRow &row : rows)
        // All resources are spread like silver, but for gold.
        if ((row.TotalResource.empty() || row.TotalResource.front().id == SILVER) &&
            std::ranges::find(row.zones, zone, &IdValue::id) != row.zones.end()) {
            least = least ? std::min(least, row.Lv) : row.Lv;
            most = std::max(most, row.Lv);
        }
    return "[" + std::to_string(least) + "," + std::to_string(most) + "]";
}

void explainZones()
{
    InfoSection table{.desc = i18n("resource_introduce"),
                      .subTitle = i18n("resource_detail"),
                      .tbHead = {i18n("resource_block"), i18n("resource_level"), i18n("monster_block")},
                      .isReversal = true};
    // The rows number zones from 1, while allZones counts from 0.
    for (int zone = 1; zone <= Zones; ++zone)
        table.tbData.push_back({i18n("zone_number", {{"zone", zone}}),
                                levelsIn(zone, WorldMapLT::resources()),
                                levelsIn(zone, WorldMapLT::monsters())});
    make<MoreInformation>(MoreInformation::Contents{{.title = i18n("resource_area")}, {table}})->open();
}
}

MiniMapview::MiniMapview(double width, std::function<void(Vec2, MapPoint)> chosen) : chosen(std::move(chosen))
{
    setSize(width, width / 2);
    setTouchEnabled(true);
    setPressFeedback(false);
    setTapSound("-");

    constexpr double PaintedWidth = 1024; // of the land itself, without its shore
    auto land = make<Sprite>("minimap_land.png");
    land->setScale(width / PaintedWidth);
    land->setPosition(size().center());
    addChild(land);
    addZones();
    addLakes();
    addZoneNames();

    auto throne = make<Button>("icon_word_holycity.png", [] { jumpToMapWorld({MapMaxX / 2, MapMaxY / 2}); });
    throne->setName("btn_throne");
    throne->setSize(44, 44);
    throne->setPosition(mapPosFromTilePos({Half, Half}));
    // Above the members' markers, which the scroll layer adds at 1.
    addChild(throne, 3);
}

void MiniMapview::addZones()
{
    // Five borders part six zones; the outermost zone ends at the land's own edge. The first
    // square reaches 5/6 of the way from the middle to the edge, the last 1/6.
    for (int zone = 1; zone < Zones; ++zone) {
        const double reach = Half * (Zones - zone) / Zones;
        drawSquare(*zones, {Half - reach, Half - reach}, {Half + reach, Half + reach}, {0, 0, 0, 0},
                   {1.5, {24, 48, 30, 160}});
    }
    addChild(zones);
}

// Row by row, as far as the water goes.
void MiniMapview::addLakes()
{
    constexpr Color Water{79, 155, 208}, Sand{236, 217, 162};
    auto shores = make<Shape>(), lakes = make<Shape>();
    for (int x = 0; x < MapMaxX; ++x)
        for (int y = 0; y < MapMaxY; ++y) {
            const int begin = y;
            // Joins neighbouring tiles that can't be built on into one strip: 4, 5 and 6 become a
            // strip from 4 to 7. Tile 7 has then been tested already, so the loop's own step may
            // skip it.
            while (y < MapMaxY && !WorldMapLT::isPosCanBuild({x, y}))
                ++y;
            if (y == begin)
                continue;
            drawSquare(*shores, MapPoint{x, begin}, MapPoint{x + 1, y}, Sand, {3.5, Sand});
            drawSquare(*lakes, MapPoint{x, begin}, MapPoint{x + 1, y}, Water);
        }
    // All shores lie beneath all lakes. In a single shape, the sandy border of one strip would be
    // painted over the water of the strip before it.
    addChild(shores);
    addChild(lakes);
}

// Each on its own ground, from the throne to the eastern corner, where a zone is widest.
void MiniMapview::addZoneNames()
{
    constexpr double Middle = 0.4; // of its ground, as the throne covers some of the innermost
    // At a width of 600 a step is 50: the outermost name stands at 580, the innermost at 330, just
    // right of the middle at 300.
    const double step = width() / 2 / Zones;
    for (int zone = 0; zone < Zones; ++zone) {
        auto number = make<Label>(i18n(allZones[zone]), "label");
        number->setPosition(width() - step * (zone + Middle), height() / 2);
        zoneNames->addChild(std::move(number));
    }
    auto more = make<Button>("btn_help.png", explainZones);
    more->setName("btn_more_info");
    more->setSize(48, 48);
    more->setPosition(width() - 24, height() - 24);
    // Belongs to the names, so it is hidden along with them.
    zoneNames->addChild(more);
    addChild(zoneNames); // no name covers a city
}

void MiniMapview::showZones(bool shown)
{
    zones->setVisible(shown);
    zoneNames->setVisible(shown);
}

Vec2 MiniMapview::mapPosFromTilePos(Vec2 tile) const
{
    // Tile 0,0 is at the middle of the edge where y is the full height, and the far end of the y
    // axis is at the right corner. Both axes are divided by MapMaxX, which takes the map to be
    // square.
    return {width() / 2 * (1 - (tile.x - tile.y) / MapMaxX),
            height() * (1 - (tile.x + tile.y) / 2 / MapMaxX)};
}

MapPoint MiniMapview::TilePosFromMapPos(Vec2 point) const
{
    // At 600 by 300 the point 450,150 gives across = -MapMaxX / 2 and down = MapMaxX, thus a
    // quarter along x and three quarters along y.
    const double across = (1 - 2 * point.x / width()) * MapMaxX,
                 down = (1 - point.y / height()) * 2 * MapMaxX;
    // Rounds down, not towards zero, so a point just off the edge becomes -1 instead of passing
    // for tile 0. The result may lie off the map; tapped() deals with that.
    return {int(std::floor((down + across) / 2)), int(std::floor((down - across) / 2))};
}

void MiniMapview::drawSquare(Shape &shape, Vec2 from, Vec2 to, Color color, Stroke border) const
{
    shape.polygon({mapPosFromTilePos(from), mapPosFromTilePos({from.x, to.y}), mapPosFromTilePos(to),
                   mapPosFromTilePos({to.x, from.y})},
                  color, border);
}

void MiniMapview::tapped(const Touch &touch)
{
    constexpr int Beside = 20; // tiles off the edge that still mean the edge
    const MapPoint tile = TilePosFromMapPos(ownPoint(touch.point));
    // A tap on x = -5 is taken as 0, while one on -25 is too far off and is ignored.
    const MapPoint nearest(std::clamp(tile.x, 0, MapMaxX - 1), std::clamp(tile.y, 0, MapMaxY - 1));
    if (chosen && std::abs(tile.x - nearest.x) <= Beside && std::abs(tile.y - nearest.y) <= Beside &&
        maySendTap(touch))
        chosen(touch.point, nearest);
}

void MiniMapview::jumpToMapWorld(MapPoint tile)
{
    jumpToTile(tile);
}
