#pragma once
#include <cstdint>

// Begins a game for the player whom the server has let in: everything of the player before is forgotten, then
// the first data is asked for. DataLoadMgr tells when it is there.
struct ModuleCntr {
    static void RefreshGame(std::int64_t playerid);
};
