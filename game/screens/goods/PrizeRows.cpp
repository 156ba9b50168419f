#include "game/screens/goods/PrizeRows.h"
#include "engine/layout/Layouts.h"
#include "engine/widget/ScrollView.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <algorithm>

PrizeRows::PrizeRows(std::size_t prizes, Size room)
    : count(int(prizes)),
      rows(count <= 3   ? 1
           : count <= 8 ? 2
                        : std::max(3, (count + 3) / 4)),
      columns(std::max(1, (count + rows - 1) / rows)),
      room(room)
{
    constexpr double InView = 3.5; // half a row tells that there are more
    const double height = room.height / (rows > 3 ? InView : rows);
    each = {std::min(room.width / columns, 1.1 * height), height};
}

void PrizeRows::prepare(ScrollView &view) const
{
    view.setContentSize({room.width, rows * each.height});
    view.jumpToTop();
    view.setClipping(rows * each.height > room.height); // who pops up may grow over its edge
}

Vec2 PrizeRows::placeOf(std::size_t prize) const
{
    const int row = int(prize) / columns, inRow = std::min(columns, count - row * columns);
    const double fromMiddle = (int(prize) % columns - (inRow - 1) / 2.0) * each.width;
    return {room.width / 2 + (layouts().isRightToLeft() ? -fromMiddle : fromMiddle),
            (rows - row - 0.5) * each.height};
}

void PrizeRows::put(ItemCellLayer &cell, std::size_t prize) const
{
    cell.setPosition(placeOf(prize));
    cell.present(each, haveNames() ? nameWithLevel(cell.data().key) : "");
}
