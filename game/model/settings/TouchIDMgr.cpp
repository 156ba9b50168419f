/*
 * Stores the player's fingerprint choice in the preferences as a word and combines it with what
 * the phone supports.
 */
#include "game/model/settings/TouchIDMgr.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "game/core/keepPreferences.h"

namespace
{
constexpr const char *Saved = "isBindingTouchID";
}

TouchIDState TouchIDMgr::GetTouchIDState() const
{
    const std::string state = preferences().text(Saved);
    // Anything other than the exact words Yes and No reads as Empty, which doesn't lock the game.
    return state == "Yes" ? TouchIDState::Yes : state == "No" ? TouchIDState::No : TouchIDState::Empty;
}

void TouchIDMgr::SetTouchIDType(TouchIDState state)
{
    preferences().set(Saved, state == TouchIDState::Yes ? "Yes" : state == TouchIDState::No ? "No" : "Empty");
    keepPreferences();
}

bool TouchIDMgr::isLocked() const
{
    return GetTouchIDState() == TouchIDState::Yes && phone().fingerprint.supported();
}
