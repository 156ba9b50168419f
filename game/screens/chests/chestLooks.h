#pragma once
#include "engine/anim/Armature.h"
#include "game/rules/chests/DropChest.h"
#include <functional>
#include <string>

// The chest that drops in ("An_BXzi_start") and opens ("An_BXzi_open"), in its quality's colour.
Ref<Armature> chestAnimation(std::int64_t chestID);
// Lifts a chest's lid and asks the server. The chest shuts when the wait for the answer is over: granted,
// refused, or in vain.
void liftLid(Armature &, const std::string &movement, std::function<void()> ask, std::function<void()> shut);
// That it will be lost, and when.
std::string lossText(const DropChest &);
// The seconds that are counted down under the boxes about a bought slot; 0 for other slots.
std::int64_t boughtTime(const DropChest &);
