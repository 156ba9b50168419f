#include "game/screens/throne/throneGrounds.h"
#include "engine/base/find.h"
#include <algorithm>
#include <cctype>
#include <map>
#include <string_view>

namespace
{
// An eighth of the gardens, which the others mirror: the throne stands at the upper left, a camp in the first
// column and a barracks on the slope.
// C court, R carpet, P path, L lawn, F flowers, W water; a small letter bears an ornament: c a brazier, l a
// cypress, p a fountain.
constexpr std::string_view plan[] = {
    "C",         //
    "CC",        //
    "RCc",       //
    "RlWP",      //
    "RFWFp",     //
    "RlFLlP",    //
    "CPPPPPP",   //
    "RlFLFlPC",  //
    "RFLWWLPCC", //
    "RlFLLlPCCC",
};

char planAt(MapPoint tile)
{
    const MapPoint way = tile - MapPoint(MapMaxX / 2, MapMaxY / 2);
    const auto [across, out] = std::minmax({std::size_t(std::abs(way.x)), std::size_t(std::abs(way.y))});
    return out < std::size(plan) ? plan[out][across] : ' ';
}

const std::map<char, const char *> floors = {{'C', "throne_court.png"},
                                             {'P', "throne_path.png"},
                                             {'L', "throne_lawn.png"},
                                             {'F', "throne_flowers.png"},
                                             {'W', "throne_pool.png"}};
const std::map<char, const char *> ornaments = {
    {'c', "throne_brazier.png"}, {'l', "throne_cypress.png"}, {'p', "throne_fountain.png"}};
}

const char *throneFloorAt(MapPoint tile)
{
    const char floor = char(std::toupper(planAt(tile)));
    if (floor == 'R')
        return tile.x == MapMaxX / 2 ? "throne_carpet_y.png" : "throne_carpet_x.png";
    return valueIn(floors, floor);
}

const char *throneOrnamentAt(MapPoint tile)
{
    const auto *ornament = findIn(ornaments, planAt(tile));
    return ornament ? *ornament : "";
}
