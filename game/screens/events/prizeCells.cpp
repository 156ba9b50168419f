/*
 * Makes prize cells scaled to a wanted side and sets them out in a grid. The scale comes from the
 * cell's width alone and is the same both ways.
 */
#include "game/screens/events/prizeCells.h"
#include "engine/layout/Layouts.h"

Ref<GetItemCellLayer> prizeCell(ObjectCount prize, double side, bool withCount)
{
    auto cell = make<GetItemCellLayer>(Reward{prize.id, prize.count}, GetItemCellLayer::NameAndCount);
    cell->HideCountLayer(withCount);
    cell->setScale(side / cell->width());
    return cell;
}

void showPrize(GetItemCellLayer &cell, ObjectCount prize, double side)
{
    cell.setData({prize.id, prize.count});
    cell.setScale(side / cell.width());
}

Ref<Node> prizeGrid(const ObjectCounts &prizes, double width, int columns, double rowHeight, bool withCount)
{
    // Rounded up: 7 prizes in 6 columns need 2 rows, and no prizes give a node of height 0.
    const int rows = (int(prizes.size()) + columns - 1) / columns;
    auto grid = make<Node>();
    grid->setSize(width, rows * rowHeight);
    for (int place = 0; const ObjectCount &prize : prizes) {
        const double x = (place % columns + 0.5) * width / columns;
        auto cell = prizeCell(prize, std::min(rowHeight, width / columns) * 0.9, withCount);
        // Heights count from the foot, so the first row gets the greatest: with 2 rows of 80 they
        // centre on 120 and 40. In right-to-left languages the columns are mirrored.
        cell->setPosition(layouts().isRightToLeft() ? width - x : x,
                          (rows - place / columns - 0.5) * rowHeight);
        grid->addChild(cell);
        ++place;
    }
    return grid;
}
