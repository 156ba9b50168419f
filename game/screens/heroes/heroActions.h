#pragma once
#include "game/core/ObjectId.h"
#include "game/ui/UINavigationController.h"
#include <functional>
#include <vector>

// What the player can do to a hero from several pages, with the questions that come first.

// The pool and the items that teach a hero, unless it can't learn now.
void openExperiencePage(ObjectId hero);
// Between the player and another one. Of a city that isn't known yet, the server decides.
bool isExecutionAllowed(std::int64_t otherPlayer);
void askToPayRansom(ObjectId hero, std::function<void()> paid = nullptr);
// Offers the item that revives it. False, after saying so, when it is alive again.
bool offerRevival(ObjectId hero);
// Uses the item at once. Who has none may buy one, and uses it with a second tap.
void reviveAtOnce(ObjectId hero);
// So many shards or heroes into experience, for silver.
void askToConvert(std::vector<ObjectId>, std::int64_t count, std::int64_t silver, std::int64_t experience);
