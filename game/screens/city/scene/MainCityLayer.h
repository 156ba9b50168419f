#pragma once
#include "engine/tree/Node.h"

class CityMap;
class CityNavigation;

// The player's city on the main screen. It is made once, and only hidden while a page or the kingdom's map
// is shown: all in it goes on meanwhile.
class MainCityLayer : public Node
{
public:
    // A staged city fills the screen, and has nothing but its buildings and fires.
    enum Use { Home, Staged };
    explicit MainCityLayer(Use = Home);
    ~MainCityLayer() override;

    CityMap &map() const { return *scroll_ground; }
    CityNavigation &navigation() const { return *ways; }

    // The red pulse over a city that burns.
    void addSceneFire();
    void removeSceneFire();

private:
    void bringToLife();
    // All that can wait for a moment after the buildings.
    void OpenCityImage();
    void setCityState();

    Ref<CityMap> scroll_ground;
    Ref<CityNavigation> ways;
    Ref<Node> redOverlay;
};
