#pragma once
#include "game/core/InfoSection.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/troops.h"
#include <cstdint>
#include <vector>

// What the window behind the question marks tells of buildings and bonuses.
struct MoreInfoLogic {
    // All levels of a kind of building. The row of this very building is lit up, or the first level's.
    static std::vector<InfoSection> GetMoreInfo(std::int64_t kind, std::int64_t PrivateID = 0);

    // A hero's properties with the shares that they make, and the bonuses of its skills. Player 0 is the own.
    static std::vector<InfoSection> GetHeroMoreInfo(ObjectId hero, std::int64_t playerID = 0,
                                                    bool isneedSkillValue = true);
    // The chests' colours, their ranks, and what fills the points chest.
    static std::vector<InfoSection> GetChestsMoreInfo();
    // What the player's bonuses come to, and what one hero adds to those of the army.
    static std::vector<InfoSection> GetPlayerEconomyGainInfo();
    static std::vector<InfoSection> GetPlayerArmyGainInfo(ObjectId hero);
    static std::vector<InfoSection> GetPlayerArmyGainInfoWithVindicator(ObjectId hero);
    static std::vector<InfoSection> GetTroopAdditionInfo(TroopType, ObjectId hero);
};
