#pragma once
#include "game/model/heroes/BuyHeroMgr.h"
#include <string>

// What keeps the player from drawing. Each says why, and leads to where there is help.
bool hasRoomFor(DrawCount);
bool canPay(const DrawPrice &, DrawCount, const std::string &titleWithoutSilver);
bool isVipEnough();
