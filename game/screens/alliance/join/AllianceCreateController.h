#pragma once
#include "game/screens/alliance/AlliancePage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// Where a player without an alliance finds one: invitations, alliances to join, and the form to found one. It
// greets with what an alliance is good for, and gives way to the alliance's home when the player is in;
// should he be writing to its leader just then, when he comes back.
class AllianceCreateController : public AlliancePage
{
public:
    enum Tab { Invitations = 1, Join, Create };

private:
    void loadView() override;
    void viewDidAppear() override;
    void onEnter() override;

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
