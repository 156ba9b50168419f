#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// Where a member helps the others: with their waits, with slaves, and with their captured heroes.
class AllianceHelpController : public AlliancePage
{
public:
    explicit AllianceHelpController(bool toSlave = false) : toSlave(toSlave) {}

private:
    enum Tab { SpeedUp = 1, Slaves, Rescue };

    void loadView() override;
    Tab firstTab() const;
    void countRequests();

    bool toSlave;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
