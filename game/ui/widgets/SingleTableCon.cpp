/*
 * Lays out one row of a grid and cuts a flat list of cells into such rows. gridRows() gives each
 * row its share of the cells and its index; setData() then fills a SingleTableCon from it, keeping
 * cells of the same class for the next record.
 */
#include "game/ui/widgets/SingleTableCon.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include <algorithm>

void SingleTableCon::setData(const GridRow &row)
{
    const int columns = std::max(1, row.numofLines);
    // There is a gap at both ends too: four cells of 145 in 640 leave 60 for five gaps of 12, so
    // the cells start at 12, 169, 326 and 483.
    const double gap = (row.sinTableWidth - row.cellWidth * columns) / (columns + 1);
    setSize(row.sinTableWidth, row.cellHeight);

    // The list doesn't shrink, so cells that a shorter row leaves over are hidden and can be used
    // again.
    items.resize(std::max(items.size(), row.data.size()));
    for (std::size_t i = 0; i < items.size(); ++i) {
        Item &item = items[i];
        if (i >= row.data.size()) { // a gap at the end of the grid
            if (item.cell)
                item.cell->setVisible(false);
            continue;
        }
        const TableRow &record = row.data[i];
        if (!item.cell || item.cellName != record.cellName) {
            if (item.cell)
                item.cell->removeFromParent();
            item = {record.cellName, record.make()};
            addChild(item.cell);
        }
        item.cell->setVisible(true);
        record.setData(*item.cell);
        // In a grid of four columns the second cell of row 2 gets 2 * 4 + 1 + 1 = 10.
        item.cell->setTag(row.indexNum * columns + int(i) + 1);
        const double x = gap + double(i % std::size_t(columns)) * (row.cellWidth + gap);
        item.cell->setPosition(layouts().isRightToLeft() ? row.sinTableWidth - x - row.cellWidth : x,
                               row.cellPositionY);
    }

    // The cell may have shown a row with a line before, so the old one goes first.
    if (line)
        line->removeFromParent();
    line = nullptr;
    if (row.picName.empty())
        return;
    line = make<Sprite>(row.picName);
    line->setSize(545, 15);
    line->setAnchor(0.5, 0);
    line->setPosition(row.sinTableWidth / 2, 3);
    addChild(line, 99);
}

Node *SingleTableCon::getItemCell(int position) const
{
    const bool known = position >= 1 && position <= int(items.size());
    return known ? items[std::size_t(position - 1)].cell.get() : nullptr;
}

std::vector<TableRow> gridRows(std::vector<TableRow> cells, const GridRow &look)
{
    std::vector<TableRow> rows;
    const auto columns = std::size_t(std::max(1, look.numofLines));
    for (std::size_t first = 0; first < cells.size(); first += columns) {
        GridRow row = look;
        const auto from = cells.begin() + std::ptrdiff_t(first);
        // Ten cells in four columns make rows of 4, 4 and 2.
        row.data.assign(
            std::make_move_iterator(from),
            std::make_move_iterator(from + std::ptrdiff_t(std::min(columns, cells.size() - first))));
        row.indexNum = int(rows.size());
        rows.push_back(tableRow<SingleTableCon>(std::move(row), {.cellHeight = look.cellHeight}));
    }
    return rows;
}
