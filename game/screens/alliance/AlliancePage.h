#pragma once
#include "game/ui/PlacePage.h"

// A page in the alliance's war tent.
class AlliancePage : public PlacePage
{
protected:
    AlliancePage() : PlacePage("war_tent.csb") {}
};
