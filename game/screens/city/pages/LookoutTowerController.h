#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

// The lookout tower's page: the player's bookmarks on the map, and his enemies.
class LookoutTowerController : public BuildingBaseController
{
public:
    enum Tab { Bookmarks, Enemies };
    explicit LookoutTowerController(ObjectId tower, Tab first = Bookmarks)
        : BuildingBaseController(tower, "map_table.csb"), first(first)
    {
    }

private:
    void loadView() override;

    const Tab first;
};
