#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/settings.h"

// What the phone says of a fingerprint.
inline constexpr ViewEvent<> event_touch_id_success, event_touch_id_failure, event_touch_id_cancel;

// Whether the player wants the game to open only with his fingerprint. The choice belongs to the device, so
// it outlives a change of player.
class TouchIDMgr : public Manager
{
public:
    void Refresh() override {}

    TouchIDState GetTouchIDState() const;
    void SetTouchIDType(TouchIDState);
    // The player wants it, and the phone can do it.
    bool isLocked() const;
};

inline constexpr auto &touchIDMgr = sharedMgr<TouchIDMgr>;
