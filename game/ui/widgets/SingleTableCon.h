#pragma once
#include "game/ui/widgets/TableRow.h"
#include <string>
#include <string_view>
#include <vector>

// One row of a grid: cells side by side with equal gaps.
struct GridRow {
    std::vector<TableRow> data; // a cell each
    int numofLines = 1;         // columns
    double cellHeight = 0, cellWidth = 0;
    double sinTableWidth = 640;
    double cellPositionY = 0;
    std::string picName; // a line under the row
    int indexNum = 0;    // of the row, from 0
};

// The cell of a table that shows such a row. Each cell's tag is its place in the whole grid, from 1.
class SingleTableCon : public Node
{
public:
    void setData(const GridRow &);
    // Counted from 1.
    Node *getItemCell(int position) const;

private:
    struct Item {
        std::string_view cellName;
        Ref<Node> cell;
    };
    std::vector<Item> items;
    Ref<Node> line;
};

// Cuts a list of cells into the rows of a grid, for a table's owner to return:
//   return gridRows(cells, {.numofLines = 4, .cellHeight = 150, .cellWidth = 145});
std::vector<TableRow> gridRows(std::vector<TableRow> cells, const GridRow &look);
