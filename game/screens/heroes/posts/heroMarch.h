#pragma once
#include <optional>
#include <string>

#include "game/model/map/BlockData.h"

// What the army that a hero leads is doing, in a word and a picture.
struct HeroMarch {
    MarchRecord data;
    std::string titleName, icon;
};
std::optional<HeroMarch> marchOf(ObjectId hero);
