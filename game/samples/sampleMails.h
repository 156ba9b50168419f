#pragma once
#include "game/core/constants/tiles.h"
#include "proto/MailPB.pb.h"
#include <vector>

// One mail of each kind but battles, for the game's makers to look at. `other` is whom they tell of.
std::vector<tutorial::Mail> sampleMails(std::int64_t own, std::int64_t other);

inline constexpr int SampleField = WildFields + 2; // the tile on which they gather
