#pragma once
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"

// The player's bookmarks and his enemies, a tab each. It asks for both lists and follows them.
class SiteLists : public LayoutNode
{
public:
    enum Tab { Bookmarks = 1, Enemies = 2 };
    // Away from the map, an empty list of bookmarks can offer the way there.
    explicit SiteLists(Size, Tab = Bookmarks, bool leadsToMap = false);

private:
    TableViewController::Rows GetAllResourceCell() const;
    void showEmpty();

    const bool leadsToMap;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
