#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include <array>

// Where a member helps the others: with their waits, with slaves, and with their captured heroes.
class AllianceHelpController : public SimpleControllerBase
{
public:
    explicit AllianceHelpController(bool toSlave = false) : toSlave(toSlave) {}

private:
    enum Tab { SpeedUp = 1, Slaves, Rescue };

    void loadView() override;
    Tab firstTab() const;
    void showTab(int tab);
    void countRequests();

    bool toSlave;
    std::array<Ref<Node>, 3> layers;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_tab{this, "panel_tab"};
};
