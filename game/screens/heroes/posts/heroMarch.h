#pragma once
#include "game/model/map/BlockData.h"
#include <optional>
#include <string>

// What the army that a hero leads is doing, in a word and a picture.
struct HeroMarch {
    MarchRecord data;
    std::string titleName, icon;
};
std::optional<HeroMarch> marchOf(ObjectId hero);
