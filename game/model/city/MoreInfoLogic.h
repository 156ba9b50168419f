#pragma once
#include <cstdint>
#include <vector>

#include "game/core/InfoSection.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/troops.h"

// What the window behind the question marks tells of buildings and bonuses.
struct MoreInfoLogic {
    // All levels of a kind of building. The row of this very building is lit up, or the first level's.
    static std::vector<InfoSection> GetMoreInfo(std::int64_t kind, std::int64_t PrivateID = 0);

    // What the player's bonuses come to, and what one hero adds to those of the army.
    static std::vector<InfoSection> GetPlayerEconomyGainInfo();
    static std::vector<InfoSection> GetPlayerArmyGainInfo(ObjectId hero);
    static std::vector<InfoSection> GetPlayerArmyGainInfoWithVindicator(ObjectId hero);
    static std::vector<InfoSection> GetTroopAdditionInfo(TroopType, ObjectId hero);
};
