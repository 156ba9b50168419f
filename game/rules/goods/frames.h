#pragma once
#include "engine/base/Geometry.h"
#include <cstdint>
#include <string>

// The frame in which something stands, and the colour of its name, by how good it is.

// Of anything: 1 is green, then come blue, purple, orange and red; 0 for plain things.
int qualityOf(std::int64_t ObjectID);

// Of an item or a piece of equipment; "" for things without a quality.
std::string getQualityFrame(std::int64_t ObjectID);
// Of a hero; quality is a HeroQuality, others are plain. Large ones are for portraits.
std::string getheroQualityFrame(int quality, bool large = false);
Color getHeroQualityColor(int quality);
// Of troops; rank is an ArmRankColor.
std::string getArmRankFrame(int rank, bool large = false);
// Of a hero's talent; its id ends with its quality.
std::string GetHeroTalentBgColor(std::int64_t talentID);
