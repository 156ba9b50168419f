#pragma once
#include "game/screens/alliance/manage/ManagePage.h"

// What the player's post allows him to do with the alliance.
class AllianceManageController : public ManagePage
{
private:
    void loadView() override;
};
