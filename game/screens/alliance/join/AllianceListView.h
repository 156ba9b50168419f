#pragma once
#include "game/screens/alliance/AllianceSearchView.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include <string>

// The kingdom's strongest alliances, or the one whose name the player has typed.
class AllianceListView : public LayoutNode
{
public:
    explicit AllianceListView(Size);

private:
    void searchFor(const std::string &name);
    void showFound(std::int64_t aid);
    TableViewController::Rows GetAllResourceCell() const;

    bool searching = false;
    std::int64_t searchAID = 0;
    Part<AllianceSearchView> search{this, "search"};
    Part<TableViewController> list{this, "list"};
};
