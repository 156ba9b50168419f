#pragma once
#include "engine/anim/Armature.h"
#include "game/model/chests/DropChest.h"

// The chest that drops in ("An_BXzi_start") and opens ("An_BXzi_open"), in its quality's colour.
Ref<Armature> chestAnimation(std::int64_t chestID);
// That it will be lost, and when.
std::string lossText(const DropChest &);
// The seconds that are counted down under the boxes about a bought slot; 0 for other slots.
std::int64_t boughtTime(const DropChest &);
