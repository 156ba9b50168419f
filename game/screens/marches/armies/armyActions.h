#pragma once
#include "game/core/InfoSection.h"
#include "game/model/map/BlockData.h"
#include <functional>

class ArmyData;

// What the player can do with one of his armies, wherever it is shown.

// The item without which an army on its way out doesn't turn round, or 0.
std::int64_t takenByRecall(const MarchRecord &);
// Who has none is offered to buy one. The callback hears when the order is sent.
void recallMarch(const MarchRecord &, std::function<void()> sent = nullptr);
// The items that make it faster.
void openSpeedUp(const MarchRecord &);
// The map shows where it is.
void gotoArmy(const MarchRecord &);
// A window with its hero, and its troops or what it carries.
void showArmyData(const MarchRecord &);
// The same for this table about any army; only the player's own show their hero.
void showArmyTable(std::int64_t armyID, const InfoSection &);
// Its troops by kind, with the wounded.
InfoSection troopTable(const ArmyData &);
