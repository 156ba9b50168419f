#pragma once
#include "game/model/map/BlockData.h"

// What the player can do with one of his armies, wherever it is shown.

// An army on its way out turns round only for an item; without one, the player is offered to buy it. The
// callback hears when the order is sent.
void recallMarch(const MarchRecord &, std::function<void()> sent = nullptr);
// The items that make it faster.
void openSpeedUp(const MarchRecord &);
// The map shows where it is.
void gotoArmy(const MarchRecord &);
// A window with its hero, and its troops or what it carries.
void showArmyData(const MarchRecord &);
