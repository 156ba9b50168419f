#pragma once
#include "game/ui/widgets/TableRow.h"
#include <functional>
#include <vector>

// A row for each record of a list, or for what it is shown as:
//   list->setDelegateClass([] { return rowsOf<GiftCell>(giftMgr().gifts()); });
//   list->setDelegateClass([] { return rowsOf<GraveCell>(heroMgr().dead(), &Hero::id); });
template <class Cell, class Records, class Shown = std::identity>
std::vector<TableRow> rowsOf(const Records &records, Shown shown = {}, TableRow::Options options = {})
{
    std::vector<TableRow> rows;
    for (const auto &record : records)
        rows.push_back(tableRow<Cell>(std::invoke(shown, record), options));
    return rows;
}
