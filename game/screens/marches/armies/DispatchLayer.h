#pragma once
#include "game/model/map/BlockData.h"
#include "game/ui/WindowBase.h"

// An army that the player has tapped on its way: whose it is, where it goes and when it is there. His own he
// can hasten or call back. The window ends with the march.
class DispatchLayer : public WindowBase
{
public:
    explicit DispatchLayer(MarchRecord);

private:
    // Takes the march as the tile lists it now.
    void checkUpdate(MapPoint);
    void updateLastTime();

    MarchRecord march;

    Part<Label> lab_kind{this, "lab_kind"}, lab_time{this, "lab_time"}, lab_owner{this, "lab_owner"};
    Part<Button> btn_recall{this, "btn_recall"}, btn_boost{this, "btn_boost"};
};
