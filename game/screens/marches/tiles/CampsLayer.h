#pragma once
#include "game/screens/marches/tiles/TilePopup.h"

// An army that camps on free land: its owner calls it home, others scout or attack it.
class CampsLayer : public TilePopup
{
public:
    explicit CampsLayer(BlockPtr);

private:
    Part<Button> btn_data{this, "btn_data"}, btn_detect{this, "btn_detect"}, btn_attack{this, "btn_attack"};
};
