#pragma once
#include "game/screens/alliance/AlliancePage.h"

// How the alliance's technologies are switched on and raised, and why donations have to wait.
class AllianceTechRuleLayer : public AlliancePage
{
private:
    void loadView() override;
};
