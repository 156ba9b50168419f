#pragma once
#include "game/ui/PlacePage.h"

// A page of tasks, on the table with the maps.
class TaskPage : public PlacePage
{
protected:
    TaskPage() : PlacePage("map_table.csb", 106) {}
};
