#pragma once
#include "engine/base/Subscription.h"
#include <cstdint>

// Begins a game for the player whom the server has let in: everything of the player before is forgotten, then
// the first data is asked for. DataLoadMgr tells when it is there.
struct ModuleCntr {
    static void RefreshGame(std::int64_t playerid);
    // The line was down, or the phone slept, and news may have been missed: asks for all that a fresh login
    // asks for, while the game goes on. The rest comes as long as the answer is held.
    [[nodiscard]] static Subscription catchUp();
};
