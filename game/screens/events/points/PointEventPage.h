#pragma once
#include "game/ui/PlacePage.h"

// A page of a point event, on the tournament ground.
class PointEventPage : public PlacePage
{
protected:
    PointEventPage() : PlacePage("tournament.csb", 108) {}
};
