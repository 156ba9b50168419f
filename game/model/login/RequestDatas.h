#pragma once
#include "engine/base/Subscription.h"

// Asks for what the game's pages will need, a little at a time, so that the server and the player's first
// moments in the city stay calm. The main screen holds it, so that it ends with that.
[[nodiscard]] Subscription RequestDatas();
