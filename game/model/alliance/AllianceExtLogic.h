#pragma once
#include "game/model/alliance/activities/AllianceWars.h"
#include "game/rules/alliance/AllianceRules.h"
#include <vector>

// Which wars the player sees, and what there is to spend in the alliance.
struct AllianceExtLogic : AllianceRules {
    // The alliance's own, but for those whose target has joined it meanwhile.
    static std::vector<DeclarationRecord> GetDeclareList();
    // Those against members, until three hours after they have set out.
    static std::vector<DeclarationRecord> GetBeDeclareList();
    static int GetDeclareSize() { return int(GetDeclareList().size()); }
    static int GetBeDeclareSize() { return int(GetBeDeclareList().size()); }

    // 0 while the record isn't there; it is asked for then.
    static std::int64_t GetAllianceFund();
    static std::int64_t GetAllianceLoyalty();
    // Of these two, or of anything else that the player may hold.
    static std::int64_t GetBalance(std::int64_t ObjectID);
};
