#pragma once
#include "game/ui/widgets/TableRow.h"
#include <vector>

// A row for each of some records:
//   list->setDelegateClass([] { return rowsOf<BlackListCell>(commentMgr().getBlackList()); });
template <class Cell, class Records>
std::vector<TableRow> rowsOf(const Records &records)
{
    std::vector<TableRow> rows;
    for (const auto &record : records)
        rows.push_back(tableRow<Cell>(record));
    return rows;
}
