#pragma once
#include "game/screens/marches/tiles/TilePopup.h"

// A city on the mini map: whose it is, and the way there.
class MiniMapCityInfoLayer : public TilePopup
{
public:
    explicit MiniMapCityInfoLayer(const OtherCity &);
};
