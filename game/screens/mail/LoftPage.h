#pragma once
#include "game/ui/PlacePage.h"

// A page of the mail, in the pigeon loft.
class LoftPage : public PlacePage
{
protected:
    LoftPage() : PlacePage("pigeon_loft.csb", 110) {}
};
