#pragma once
#include "game/ui/PlacePage.h"

// A page in the shrine where boosts are asked for.
class BoostPage : public PlacePage
{
protected:
    BoostPage() : PlacePage("shrine.csb", 96) {}
};
