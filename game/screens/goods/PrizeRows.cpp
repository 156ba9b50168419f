/*
 * Works out a grid for a number of prizes and a room once, in the constructor; the other methods
 * only read it. prepare sizes the scroll view for it, and put places a cell, which must have its
 * data by then because its name is looked up from there.
 */
#include "game/screens/goods/PrizeRows.h"
#include "engine/layout/Layouts.h"
#include "engine/widget/ScrollView.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/heroes/postNames.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <algorithm>
#include <string>

namespace
{
// Of equipment with the post that wears it, or he would look for it in vain.
std::string nameOf(std::int64_t prize)
{
    const std::string name = nameWithLevel(prize);
    if (ItemLibClassify::GetCateIDOID(prize) != EQUIPMENT)
        return name;
    return name + "\n(" + City_Position_Name(City_Position(EquipGemLT::GetHeroCate(prize))) + ")";
}
}

// 5 prizes give 2 rows of up to 3, 10 give 3 of up to 4, and 13 give 4 of up to 4. Without prizes
// there is still one row and one column, so nothing divides by zero. Rows are worked out from
// count and columns from both, so the members must stay declared in this order.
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
    // With 5 prizes in columns of 3, prize 3 is in row 1 with 2 in it: half a width before the
    // middle, half a height above the bottom.
    const int row = int(prize) / columns, inRow = std::min(columns, count - row * columns);
    const double fromMiddle = (int(prize) % columns - (inRow - 1) / 2.0) * each.width;
    return {room.width / 2 + (layouts().isRightToLeft() ? -fromMiddle : fromMiddle),
            (rows - row - 0.5) * each.height};
}

void PrizeRows::put(ItemCellLayer &cell, std::size_t prize) const
{
    cell.setPosition(placeOf(prize));
    cell.present(each, haveNames() ? nameOf(cell.data().key) : "");
}
