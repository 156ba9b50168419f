#pragma once
#include "game/ui/PlacePage.h"

// A page in the hall of banners, where the kingdom ranks its rulers.
class RankPage : public PlacePage
{
protected:
    RankPage() : PlacePage("banner_hall.csb") {}
};
