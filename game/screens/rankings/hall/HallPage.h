#pragma once
#include "game/ui/PlacePage.h"

// A page of the hall of fame, in its gallery of statues.
class HallPage : public PlacePage
{
protected:
    HallPage() : PlacePage("statue_gallery.csb") {}
};
