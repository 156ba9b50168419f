#pragma once
#include "game/model/map/BlockData.h"
#include <string>

// What the player can do about a tile, whichever popup offers it.

// A city goes by the name of its ruler.
std::string tileName(const BlockData &);
// Opens the kingdom's chat with the tile's name and place in its field.
void shareToChat(const BlockData &);
// Attacks it, gathers or camps there.
void marchTo(const BlockPtr &);
// Calls the allies together against it, unless he leads a rally already.
void rallyAgainst(const BlockPtr &);

// Each says why not, when it answers no.
bool mayAttackPlayers();
bool isUnlocked(std::int64_t buildingKind);
