#pragma once
#include "game/screens/marches/tiles/TilePopup.h"

// Free land: an army can camp there, or the city move there.
class ClearingInfoLayer : public TilePopup
{
public:
    explicit ClearingInfoLayer(BlockPtr);

private:
    Part<Button> btn_occupied{this, "btn_occupied"}, btn_deliver{this, "btn_deliver"};
};
