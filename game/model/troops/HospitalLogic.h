#pragma once
#include "game/rules/troops/TroopItem.h"
#include <vector>

// Who lies in the hospitals, and what healing them takes.
struct HospitalLogic {
    struct Wounded {
        std::int64_t ObjectID = 0, wounded = 0, healing = 0;
    };
    struct Info {
        std::vector<Wounded> kinds;    // by ascending id
        std::int64_t MarchSize = 0;    // the beds of all hospitals
        std::int64_t InjuredCount = 0; // who waits, up to the beds
        std::int64_t CureCount = 0;    // who is being healed

        std::int64_t patients() const { return InjuredCount + CureCount; }
    };
    static Info GetHospitalInfo();

    struct Quote {
        PairList ResourceCond;
        std::int64_t RecruitTime = 0;  // seconds, with all bonuses
        std::int64_t InstantCraft = 0; // gold for that time, without what is missing
    };
    static Quote GetTroopCureInfo(const TroopCounts &);
    // As many as the stores pay for, the lowest ids first.
    static TroopCounts GetAllTroopCureInfo();
};
