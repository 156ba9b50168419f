#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"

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
    // A tab is made when it is first chosen, and kept.
    void showTab(int tab);

    const Tab first;
    Ref<Node> traps, culture;
    Part<Node> panel_tab{this, "panel_tab"};
};
