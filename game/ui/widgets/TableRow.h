#pragma once
#include "engine/tree/Node.h"
#include <cstdint>
#include <functional>
#include <string_view>
#include <typeinfo>

// One row of a list: the class of its cell, and what the cell is to show. A cell class is a node that can be
// made without arguments, has its size then, and answers setData() with the record. It is filled again for
// other records, so setData() sets all that it shows.
//   rows.push_back(tableRow<ItemsCell>(item));
//   rows.push_back(tableRow<ItemsCell>(item, {.cellHeight = 150, .objID = item.id}));
struct TableRow {
    struct Options {
        double cellHeight = 0;  // 0: as the row before it, or as high as its cell
        std::int64_t objID = 0; // the row keeps its place while others come and go above it
    };

    std::string_view cellName;
    Ref<Node> (*make)() = nullptr;
    std::function<void(Node &cell)> setData;
    Options options;
};

template <class Cell, class Record>
TableRow tableRow(Record record, TableRow::Options options = {})
{
    return {typeid(Cell).name(), []() -> Ref<Node> { return make<Cell>(); },
            [record = std::move(record)](Node &cell) { static_cast<Cell &>(cell).setData(record); }, options};
}
