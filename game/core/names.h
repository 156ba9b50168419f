#pragma once
#include "game/core/constants/heroes.h"
#include "game/core/constants/queues.h"
#include <string>

// What the player calls the game's kinds of things, in the language of this moment.

// The title of the page that makes a running time shorter.
std::string speedTitle(QueueType);

std::string City_Position_Name(City_Position);
// The four characters of heroes, from 1: a sentence about each, and the id whose text tells more.
std::string City_Position_Des(int character);
int City_Position_Char(int character);

// How good a material is, from 1 to 5.
std::string MaterialLvTye(int level);
