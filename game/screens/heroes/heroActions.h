#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/goods/PropWindow.h"
#include "game/ui/UINavigationController.h"
#include <functional>
#include <vector>

// What the player can do to a hero from several pages, with the questions that come first.

// The pool and the items that teach a hero, unless it can't learn now.
void openExperiencePage(ObjectId hero);
// Between the player and another one. Of a city that isn't known yet, the server decides.
bool isExecutionAllowed(std::int64_t otherPlayer);
void askToPayRansom(ObjectId hero, std::function<void()> paid = nullptr);
// Otherwise says that it is alive again.
bool isStillDead(ObjectId hero);
// The window with the item that revives it. It says, too, when the hero comes back without.
void openRevivalWindow(ObjectId hero, PropWindow::Prop);
// Offers the item that revives it. False, after saying so, when it is alive again.
bool offerRevival(ObjectId hero);
// So many shards or heroes into experience, for silver.
void askToConvert(std::vector<ObjectId>, std::int64_t count, std::int64_t silver, std::int64_t experience);
