#pragma once
#include "proto/MailPB.pb.h"
#include <vector>

// One mail of each kind but battles, for the game's makers to look at. `other` is whom they tell of.
std::vector<tutorial::Mail> sampleMails(std::int64_t own, std::int64_t other);

inline constexpr int SampleField = 30308; // the tile on which they gather
