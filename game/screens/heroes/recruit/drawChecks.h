#pragma once
#include <string>

#include "game/model/heroes/BuyHeroMgr.h"

// What keeps the player from drawing. Each says why, and leads to where there is help.
bool hasRoomFor(DrawCount);
bool canPay(const DrawPrice &, DrawCount, const std::string &titleWithoutSilver);
bool isVipEnough();
