#pragma once
#include "engine/base/Geometry.h"
#include <cstddef>

// How prizes stand in a room: large while there are few, and all of them in view up to a dozen.
//   const PrizeRows rows(prizes.size(), room);
//   cell->setPosition(rows.placeOf(i));
class PrizeRows
{
public:
    PrizeRows(std::size_t count, Size room);

    // What all of them need; more than a dozen can be scrolled.
    Size whole() const { return {width, rows * each.height}; }
    // The middle of one of them, counted from the upper start. A shorter last row stands in the middle.
    Vec2 placeOf(std::size_t prize) const;
    Size place() const { return each; }
    bool haveNames() const { return rows <= 2; }

private:
    int count, rows, columns;
    double width;
    Size each;
};
