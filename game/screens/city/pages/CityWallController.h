#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TabPages.h"

// The wall's page: the traps that defend the city, and the city's culture.
class CityWallController : public BuildingBaseController
{
public:
    enum Tab { Traps = 1, Culture = 2 };

    explicit CityWallController(ObjectId wall, Tab first = Traps) : BuildingBaseController(wall), first(first)
    {
    }
    // Over the pages that are open.
    static void openCulture();

private:
    void loadView() override;

    const Tab first;
    Part<TabPages> panel_tab{this, "panel_tab"};
};
