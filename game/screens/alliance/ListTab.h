#pragma once
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>
#include <string_view>

// What a tab shows: a layout with a "list", and words in "nothing" that stand in for it while it has no rows.
class ListTab : public LayoutNode
{
protected:
    // With all parts that the tab has declared.
    void load(std::string_view layout, Size, const EmptyListLayer::Contents &whenEmpty,
              std::function<TableViewController::Rows()>);
    // Reads the rows again, and stays where it is.
    void reload() { list->refreshWithLine(); }
    bool isEmpty() const { return list->rows().empty(); }

private:
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
