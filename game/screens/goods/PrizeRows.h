#pragma once
#include "engine/base/Geometry.h"
#include <cstddef>

class ScrollView;

// How prizes stand in a room: large while there are few, and all of them in view up to a dozen.
//   const PrizeRows rows(prizes.size(), room);
//   cell->setPosition(rows.placeOf(i));
class PrizeRows
{
public:
    PrizeRows(std::size_t count, Size room);

    // More than a dozen can be scrolled. The view has the room's size.
    void prepare(ScrollView &) const;
    // The middle of one of them, counted from the upper start. A shorter last row stands in the middle.
    Vec2 placeOf(std::size_t prize) const;
    Size place() const { return each; }
    bool haveNames() const { return rows <= 2; }

private:
    int count, rows, columns;
    Size room;
    Size each;
};
