#pragma once
#include "game/core/MapPoint.h"
#include <string>

struct OtherCity;

// What the pages of marches and tiles have in common: words, pictures and small matters of layout.

// "Level 12"
std::string levelText(std::int64_t level);
// "X:12 Y:34"
std::string placeText(MapPoint);

// Of a resource that is gathered; "" for anything else.
std::string ResourceIcon(std::int64_t resource);
// Its skin, or the look of its level; the smallest city for one that isn't known.
std::string cityPicture(const OtherCity *);
