/*
 * Works out the look of a tile from its place alone: floor, tint, plants and the colours of its
 * land. Dice thrown for coarse squares are blended into smooth patches, which bend the zone
 * borders and set how much grows. That growth then steers floors, shadows and plants together, so
 * they agree with each other. Nothing is stored per tile, so placeDice must give the same number
 * for the same place each time, or the land would change between calls.
 */
#include "game/screens/map/lands.h"
#include "game/model/map/placeDice.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/throne/throneGrounds.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <string>
#include <vector>

namespace
{
struct Land {
    std::array<const char *, 3> floors; // from the barest
    Color shadow;                       // of its woods
    Color earth;
    std::string dress;                // of its fields
    std::vector<const char *> plants; // from those that stand in the open
};

// From 0 to 1, in patches so many tiles wide with soft edges.
double patchesAt(MapPoint tile, int wide)
{
    // Neighbours of edge tiles are asked for too, at -1 for instance. Division and remainder of
    // negative numbers round towards zero in C++ and would break the pattern there; the shift
    // keeps them positive.
    constexpr int BeyondTheEdge = 100;
    const int x = tile.x + BeyondTheEdge, y = tile.y + BeyondTheEdge;
    const auto at = [&](int column, int row) {
        // One of three heights for each corner of a square: 0, 0.5 or 1.
        return placeDice({x / wide + column, y / wide + row}) % 3 / 2.0;
    };
    // Flat at both ends, so that no crease shows where two squares meet. With wide = 4 and way % 4
    // = 1, part is 0.25 and the result 0.0625 * 2.5 = 0.156.
    const auto soft = [wide](int way) {
        const double part = double(way % wide) / wide;
        return part * part * (3 - 2 * part);
    };
    // Blends the four corners of the square, first along x, then along y.
    return std::lerp(std::lerp(at(0, 0), at(1, 0), soft(x)), std::lerp(at(0, 1), at(1, 1), soft(x)), soft(y));
}

// Of the kingdom's zones, whose borders wind a little.
int zoneAt(MapPoint tile)
{
    // From -2 to 3 tiles, the same for x and y; a patch value of 0.5 gives int(2.5) - 2 = 0. The
    // patches are 24 wide, so the border bends slowly instead of fraying.
    const int astray = int(5 * patchesAt(tile, 24)) - 2;
    return WorldMapLT::zoneOf(tile + MapPoint(astray, astray));
}

// The reference is to a static table and stays valid. Zones count from 1 and the table from 0, so
// a new zone needs a row of its own here, in order.
const Land &landAt(MapPoint tile)
{
    static const std::vector<const char *> woods{"rock_1.png", "rock_2.png", "grove_2.png", "grove_1.png",
                                                 "wood_4.png", "wood_2.png", "wood_3.png",  "wood_1.png"};
    static const Land lands[] = {{{"ground_grass1.png", "ground_grass2.png", "ground_grass3.png"},
                                  {150, 190, 124},
                                  {200, 172, 112},
                                  "",
                                  woods},
                                 {{"ground_dark1.png", "ground_dark2.png", "ground_dark3.png"},
                                  {140, 184, 126},
                                  {190, 164, 108},
                                  "",
                                  woods},
                                 {{"ground_sand1.png", "ground_sand2.png", "ground_sand3.png"},
                                  {234, 210, 178},
                                  {190, 150, 98},
                                  "dry_",
                                  {"sand_3.png", "sand_2.png", "sand_4.png", "sand_1.png"}},
                                 {{"ground_snow1.png", "ground_snow2.png", "ground_snow3.png"},
                                  {196, 214, 238},
                                  {170, 188, 212},
                                  "snow_",
                                  {"snow_3.png", "snow_4.png", "snow_2.png", "snow_1.png"}},
                                 {{"ground_mud1.png", "ground_mud2.png", "ground_mud3.png"},
                                  {170, 184, 140},
                                  {138, 118, 70},
                                  "dry_",
                                  {"mud_1.png", "mud_4.png", "mud_3.png", "mud_2.png"}},
                                 {{"ground_lava1.png", "ground_lava2.png", "ground_lava3.png"},
                                  {180, 168, 190},
                                  {122, 96, 88},
                                  "dry_",
                                  {"lava_3.png", "lava_2.png", "lava_4.png", "lava_1.png"}}};
    return lands[zoneAt(tile) - 1];
}

// The king's roads cross the meadows along the coast.
constexpr int RoadsApart = 58, FirstRoad = 29;

const char *roadAt(MapPoint tile)
{
    // Roads lie at 29, 87, 145 and so on. A fixed y makes a road that runs along x, and the other
    // way round.
    const bool alongX = tile.y % RoadsApart == FirstRoad, alongY = tile.x % RoadsApart == FirstRoad;
    if (zoneAt(tile) > 1 || (!alongX && !alongY))
        return nullptr;
    return alongX && alongY ? "ground_road_xy.png" : alongX ? "ground_road_x.png" : "ground_road_y.png";
}

// How much grows there, from 0 to 1. Beside the king's roads the woods are cleared.
double growthAt(MapPoint tile)
{
    constexpr double Cleared = 5;
    // Steps to the nearest road line: x = 31 gives |31 - 29| = 2, so growth there is 2 / 5 of the
    // usual, and none on the road itself.
    const int toRoad =
        std::min(std::abs(tile.x % RoadsApart - FirstRoad), std::abs(tile.y % RoadsApart - FirstRoad));
    const double part = toRoad < Cleared && zoneAt(tile) == 1 ? toRoad / Cleared : 1;
    // The weights add up to 1, which keeps the result between 0 and 1; plantsAt relies on that for
    // its index.
    return part * (0.65 * patchesAt(tile, 6) + 0.35 * patchesAt(tile, 4));
}

// How deep a lake is, from 0 at its shores to 1.
double depthAt(MapPoint tile)
{
    constexpr int Deepest = 8; // tiles from the shore
    int away = 0;
    const auto isLake = [&](int x, int y) { return !WorldMapLT::isPosCanBuild(tile + MapPoint(x, y)); };
    // Widens a cross until one of its four arms meets land. A lake tile counts itself, so it has
    // at least 1 / 8; land has 0. With the nearest shore 3 tiles off along an arm, the depth is 3
    // / 8.
    while (away < Deepest && isLake(away, 0) && isLake(-away, 0) && isLake(0, away) && isLake(0, -away))
        ++away;
    return double(away) / Deepest;
}

const char *waterAt(MapPoint tile)
{
    // One less in y is the tile to the upper left on the screen, one less in x that to the upper
    // right. Only these two sides get a shore picture.
    const bool left = WorldMapLT::isPosCanBuild(tile - MapPoint(0, 1)),
               right = WorldMapLT::isPosCanBuild(tile - MapPoint(1, 0));
    if (left || right)
        return left && right ? "ground_shore_left_right.png"
               : left        ? "ground_shore_left.png"
                             : "ground_shore_right.png";
    // Of 20 throws, one gives lilies or rocks, five a glint and fourteen plain water.
    const std::uint32_t dice = placeDice(tile) % 20;
    if (dice == 0) // lilies like it warm and shallow
        return zoneAt(tile) < 4 && depthAt(tile) < 0.5 ? "ground_lilies.png" : "ground_rocks.png";
    return dice < 6 ? "ground_glint.png" : "ground_water.png";
}
}

// The order decides who wins: throne gardens first, then water, so that roads stop at lakes, then
// roads, and the land's own floor last.
const char *groundAt(MapPoint tile)
{
    if (const char *gardens = throneFloorAt(tile))
        return gardens;
    if (!WorldMapLT::isPosCanBuild(tile))
        return waterAt(tile);
    if (const char *road = roadAt(tile))
        return road;
    const std::uint32_t dice = placeDice(tile);
    // The throw adds 0 to 0.495. Growth up to 0.25 is thus bare every time and from 0.75 never;
    // between them the two mix. The floor is picked with dice / 100, so that it doesn't hang on
    // the same digits.
    const bool isBare = growthAt(tile) + dice % 100 / 200.0 < 0.75;
    return landAt(tile).floors[isBare ? 0 : dice / 100 % 3];
}

std::array<Color, 4> lightAt(MapPoint tile)
{
    if (throneFloorAt(tile))
        return {};
    const bool isLake = !WorldMapLT::isPosCanBuild(tile);
    const Color shadow = isLake ? Color{140, 196, 230} : landAt(tile).shadow;
    // Each corner asks the neighbour on its side, while the colour to mix in comes from the tile
    // itself. Beside a lake's shore the depth is 0, so the tint fades out towards land.
    const auto beside = [&](int x, int y) {
        const MapPoint there = tile + MapPoint(x, y);
        return mix(White, shadow, isLake ? depthAt(there) : growthAt(there));
    };
    return {beside(0, -1), beside(-1, 0), beside(0, 1), beside(1, 0)};
}

const char *plantsAt(MapPoint tile, bool low)
{
    // Divided by 7 so that plants don't simply repeat the throw that chose the floor.
    const std::uint32_t dice = placeDice(tile) / 7;
    // Out of 100 throws 9 succeed where nothing grows, 23 at a growth of 0.5 and 64 at 1. The
    // square keeps thickets dense and the open land sparse.
    if (dice % 100 >= 9 + 55 * std::pow(growthAt(tile), 2) || roadAt(tile) ||
        !WorldMapLT::isPosCanBuild(tile))
        return "";
    const Land &land = landAt(tile);
    if (low)
        return zoneAt(tile) > 2 ? "" : dice / 100 % 2 ? "flowers_1.png" : "flowers_2.png";
    // Luck stays below 1 and growth goes up to 1, so the index stays below the list's size. Growth
    // 0.5 and luck 0.3 give 0.4 * 8 = 3.2, the fourth of eight plants.
    const double luck = dice / 100 % 100 / 100.0;
    return land.plants[std::size_t((growthAt(tile) + luck) / 2 * double(land.plants.size()))];
}

Color earthAt(MapPoint tile)
{
    return landAt(tile).earth;
}

// Only food and wood fields change with the land: in the snow, field_food.png becomes
// snow_field_food.png, a picture that must exist for each dress.
std::string fieldAt(MapPoint tile, const std::string &picture)
{
    const bool grows = picture == "field_food.png" || picture == "field_wood.png";
    return grows ? landAt(tile).dress + picture : picture;
}
