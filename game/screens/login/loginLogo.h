#pragma once
#include <string>

// The game's name, in the letters of the player's language.
std::string loginLogo();
