/*
 * Sets up a tab's list: the layout is loaded first, then the list gets its empty text and its
 * source of rows.
 */
#include "game/screens/alliance/ListTab.h"

void ListTab::load(std::string_view layout, Size room, const EmptyListLayer::Contents &whenEmpty,
                   std::function<TableViewController::Rows()> rows)
{
    UseCSBFile(layout, room);
    list->setWhenEmpty(*nothing, whenEmpty);
    list->setDelegateClass(std::move(rows));
}
