#pragma once
#include "game/screens/alliance/AlliancePage.h"

// What the player's post allows him to do with the alliance.
class AllianceManageController : public AlliancePage
{
private:
    void loadView() override;
};
