#pragma once
#include "game/screens/shops/CommonController.h"
#include "game/ui/widgets/TableViewController.h"

// A gift for each of seven days on which the player comes. The next one stands first.
class BonusController : public CommonController
{
public:
    // After the one that greets the player at his login, the adviser may have her say.
    explicit BonusController(bool greets = false) : isGreeting(greets) {}

private:
    void loadView() override;
    void viewDidDisappear() override;
    TableViewController::Rows GetAllResourceCell();
    void btnGainCheck();

    bool isGreeting, hasClaimed = false;
    Ref<TableViewController> list;
    Part<Node> list_area{this, "list_area"};
};
