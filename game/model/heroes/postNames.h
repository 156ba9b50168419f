#pragma once
#include "game/core/constants/heroes.h"
#include <string>

// What the player calls the heroes' posts and characters, in the language of this moment.

std::string City_Position_Name(City_Position);
// The four characters of heroes, from 1: a sentence about each, and the id whose text tells more.
std::string City_Position_Des(int character);
int City_Position_Char(int character);
