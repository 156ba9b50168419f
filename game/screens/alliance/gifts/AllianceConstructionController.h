#pragma once
#include "game/screens/alliance/AlliancePage.h"

// The day's rewards for all members: for how many of them came, and for the loyalty that they earned.
class AllianceConstructionController : public AlliancePage
{
private:
    void loadView() override;
};
