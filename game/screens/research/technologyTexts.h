#pragma once
#include "game/core/InfoSection.h"
#include <string>
#include <vector>

// What a technology gives at its present level; what it is good for while it gives nothing.
std::string technologyText(std::int64_t id);
// The bonus of a level: "4%"; "" for technologies and levels without one.
std::string technologyShare(std::int64_t id, int lv);

// The window behind its question mark, with a row for each level.
std::vector<InfoSection> GetTechnologyMoreInfo(std::int64_t id);
void showTechnologyInfo(std::int64_t id);
