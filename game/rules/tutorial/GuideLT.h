#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// One building of the great city that burns in the opening scene.
struct CitySimulationRow {
    std::int64_t ObjectID = 0, PrivateID = 0;
    int slot = 0, blockState = 0, lv = 0;
};

// The tutorial's words and its stage set.
struct GuideLT {
    // In the player's language; nothing for an index without a text.
    static std::optional<std::string> GetDes(int index);
    static const std::vector<CitySimulationRow> &CitySimulations();
};
