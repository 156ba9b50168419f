#pragma once
#include "game/screens/shops/CommonController.h"
#include "game/ui/widgets/TableViewController.h"

// A gift for each of seven days on which the player comes. The next one stands first.
class BonusController : public CommonController
{
    void loadView() override;
    void viewDidDisappear() override;
    TableViewController::Rows GetAllResourceCell();
    void btnGainCheck();

    Part<TableViewController> list{this, "list"};
};
