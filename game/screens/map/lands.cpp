#include "game/screens/map/lands.h"
#include "game/model/map/placeDice.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/throne/throneGrounds.h"
#include <array>
#include <cmath>
#include <vector>

namespace
{
struct Land {
    std::array<const char *, 3> floors; // from the barest
    std::vector<const char *> plants;
    Color earth;
};

const Land &landAt(MapPoint tile)
{
    static const std::vector<const char *> woods{"wood_1.png",  "wood_2.png",  "wood_3.png", "wood_4.png",
                                                 "grove_1.png", "grove_2.png", "rock_1.png", "rock_2.png"};
    static const Land lands[] = {
        {{"ground_grass1.png", "ground_grass2.png", "ground_grass3.png"}, woods, {200, 172, 112}},
        {{"ground_dark1.png", "ground_dark2.png", "ground_dark3.png"}, woods, {190, 164, 108}},
        {{"ground_sand1.png", "ground_sand2.png", "ground_sand3.png"},
         {"sand_1.png", "sand_2.png", "sand_3.png", "sand_4.png"},
         {216, 184, 120}},
        {{"ground_snow1.png", "ground_snow2.png", "ground_snow3.png"},
         {"snow_1.png", "snow_2.png", "snow_3.png", "snow_4.png"},
         {208, 220, 232}},
        {{"ground_mud1.png", "ground_mud2.png", "ground_mud3.png"},
         {"mud_1.png", "mud_2.png", "mud_3.png", "mud_4.png"},
         {138, 118, 70}},
        {{"ground_lava1.png", "ground_lava2.png", "ground_lava3.png"},
         {"lava_1.png", "lava_2.png", "lava_3.png", "lava_4.png"},
         {86, 62, 62}}};
    return lands[WorldMapLT::zoneOf(tile) - 1];
}

// From 0 to 1, in wide patches: where it is darker, more grows.
double shadeAt(MapPoint tile)
{
    const double x = tile.x, y = tile.y;
    return 0.5 +
           0.25 * (std::sin(x * 0.33 + 2 * std::sin(y * 0.1)) + std::sin(y * 0.29 + 2 * std::sin(x * 0.09)));
}

// The king's roads cross the meadows along the coast.
const char *roadAt(MapPoint tile)
{
    constexpr int Apart = 58, First = 29;
    const bool alongX = tile.y % Apart == First, alongY = tile.x % Apart == First;
    if (WorldMapLT::zoneOf(tile) > 1 || (!alongX && !alongY))
        return nullptr;
    return alongX && alongY ? "ground_road_xy.png" : alongX ? "ground_road_x.png" : "ground_road_y.png";
}

const char *waterAt(MapPoint tile)
{
    const bool left = WorldMapLT::isPosCanBuild(tile - MapPoint(0, 1)),
               right = WorldMapLT::isPosCanBuild(tile - MapPoint(1, 0));
    if (left || right)
        return left && right ? "ground_shore_left_right.png"
               : left        ? "ground_shore_left.png"
                             : "ground_shore_right.png";
    return placeDice(tile) % 2 ? "ground_water1.png" : "ground_water2.png";
}
}

const char *groundAt(MapPoint tile)
{
    if (const char *gardens = throneFloorAt(tile))
        return gardens;
    if (!WorldMapLT::isPosCanBuild(tile))
        return waterAt(tile);
    if (const char *road = roadAt(tile))
        return road;
    const double luck = placeDice(tile) % 100 / 100.0;
    return landAt(tile).floors[std::size_t(1.5 * (shadeAt(tile) + luck))];
}

Color lightAt(MapPoint tile)
{
    constexpr Color Shade{222, 224, 216};
    return throneFloorAt(tile) ? White : mix(White, Shade, shadeAt(tile));
}

const char *plantsAt(MapPoint tile, bool low)
{
    constexpr unsigned Percent = 24;
    const std::uint32_t dice = placeDice(tile) / 7;
    if (dice % 100 >= Percent || roadAt(tile) || !WorldMapLT::isPosCanBuild(tile))
        return "";
    const Land &land = landAt(tile);
    if (low)
        return WorldMapLT::zoneOf(tile) > 2 ? "" : dice / 100 % 2 ? "flowers_1.png" : "flowers_2.png";
    return land.plants[dice / 100 % land.plants.size()];
}

Color earthAt(MapPoint tile)
{
    return landAt(tile).earth;
}
