#pragma once
#include "engine/base/Geometry.h"
#include <cstddef>

class ItemCellLayer;
class ScrollView;

// How prizes stand in a room: large while there are few, and all of them in view up to a dozen.
//   const PrizeRows rows(prizes.size(), room);
//   rows.put(*cell, i);
class PrizeRows
{
public:
    static constexpr std::size_t Awaited = 6; // once so many have popped up, the player may go on

    PrizeRows(std::size_t count, Size room);

    // More than a dozen can be scrolled. The view has the room's size.
    void prepare(ScrollView &) const;
    // The middle of one of them, counted from the upper start. A shorter last row stands in the middle.
    Vec2 placeOf(std::size_t prize) const;
    // There, as large as its place allows, and over its name while there are few.
    void put(ItemCellLayer &, std::size_t prize) const;
    bool haveNames() const { return rows <= 2; }

private:
    int count, rows, columns;
    Size room;
    Size each;
};
