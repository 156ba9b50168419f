#pragma once
#include "game/ui/PlacePage.h"

// A page in the chancery, from which an alliance is managed.
class ManagePage : public PlacePage
{
protected:
    ManagePage() : PlacePage("chancery.csb") {}
};
