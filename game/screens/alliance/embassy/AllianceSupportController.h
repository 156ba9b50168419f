#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/screens/alliance/embassy/AllianceSupportCell.h"
#include "game/ui/widgets/TableViewController.h"
#include <optional>
#include <set>

// The members' cities that the player can reinforce, the nearest first, under the player's own.
class AllianceSupportController : public AlliancePage
{
private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();
    void awaitCities();
    void citiesArrived();

    std::optional<std::set<std::int64_t>> awaited; // members, from the list's arrival until their cities'
    Ref<AllianceSupportCell> ownRow = make<AllianceSupportCell>();
    Part<Node> panel_own{this, "panel_own"};
    Part<TableViewController> list{this, "list"};
};
