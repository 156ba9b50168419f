#pragma once
#include "game/ui/PlacePage.h"

// The places that the player keeps, and those who have attacked him.
class CollectViewController : public PlacePage
{
public:
    CollectViewController() : PlacePage("map_table.csb") {}

private:
    void loadView() override;
};
