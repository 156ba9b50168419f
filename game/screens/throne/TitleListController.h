#pragma once
#include "game/screens/throne/TempleMeminfoCell.h"
#include "game/ui/UIViewController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TableViewController.h"

// The dynasty: the king and all whom he has given a title. Everybody may read it; for the king it is the desk
// from which he levies, chooses the flag and gives titles.
class TitleListController : public SimpleControllerBase
{
public:
    // With a player, a free title goes to him at a tap.
    explicit TitleListController(PlayerNo otherPlayer) : otherPlayerID(std::int64_t(otherPlayer)) {}

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell() const;
    void show();

    const std::int64_t otherPlayerID;
    Ref<TempleMeminfoCell> levyRow = make<TempleMeminfoCell>(), flagRow = make<TempleMeminfoCell>();
    Part<TableViewController> list{this, "list"};
};
