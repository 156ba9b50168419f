#include "game/screens/throne/throneGrounds.h"
#include <algorithm>
#include <string_view>

namespace
{
// An eighth of the gardens, which the others mirror: the throne stands at the upper left, a camp in the first
// column and a barracks on the slope.
// C court, R carpet, P path, L lawn, F flowers, W water; on them c brazier, l cypress, p fountain.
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
}

const char *throneFloorAt(MapPoint tile)
{
    switch (planAt(tile)) {
    case 'C':
    case 'c':
        return "throne_court.png";
    case 'R':
        return tile.x == MapMaxX / 2 ? "throne_carpet_y.png" : "throne_carpet_x.png";
    case 'P':
    case 'p':
        return "throne_path.png";
    case 'L':
    case 'l':
        return "throne_lawn.png";
    case 'F':
        return "throne_flowers.png";
    case 'W':
        return "throne_pool.png";
    default:
        return nullptr;
    }
}

const char *throneOrnamentAt(MapPoint tile)
{
    switch (planAt(tile)) {
    case 'c':
        return "throne_brazier.png";
    case 'l':
        return "throne_cypress.png";
    case 'p':
        return "throne_fountain.png";
    default:
        return "";
    }
}
