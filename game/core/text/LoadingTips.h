#pragma once
#include <string>

// A hint for a player who waits, drawn at random, in the language of the game.
std::string loadingTip();
