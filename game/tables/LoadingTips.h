#pragma once
#include <string>

// A hint for a player who waits, in the game's language; another one at every call.
std::string loadingTip();
