#pragma once
#include "game/core/constants/equipment.h"
#include <cstdint>
#include <optional>
#include <string>

// Where a fragment, a shard or the materials of a piece are found, in the player's words.

// Nothing where the tables name nothing of this kind.
std::optional<std::string> sourceText(DebrisManageType, std::int64_t ObjectID, sourceType);
// For the fragments of troops: the monsters that leave chests of a rank.
std::string chestText(std::int64_t fragment, int rank);
// Empty for a rank in whose chests the fragment doesn't lie.
std::string chestRankName(std::int64_t fragment, int rank);
