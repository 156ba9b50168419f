#pragma once
#include "game/screens/marches/tiles/TilePopup.h"

// The player's own city on the map, and the way into it.
class OwnCityInfoLayer : public TilePopup
{
public:
    explicit OwnCityInfoLayer(BlockPtr);

private:
    Part<Label> lab_city_name{this, "lab_city_name"};
    Part<Node> panel_fallen{this, "panel_fallen"}; // what its fire means
    Part<Button> btn_enter{this, "btn_enter"};
};
