#pragma once
#include "game/model/goods/BagMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/forge/ForgeRules.h"
#include <vector>

// One place on the anvil: what is chosen for it, how many it takes, and how many the player has for it.
struct ForgeSlot {
    std::int64_t key = 0, value = 0, own = 0;

    bool isHeld() const { return own >= value; }
    bool operator==(const ForgeSlot &) const = default;
};

// What a design asks beside its materials.
struct ForgeConditions {
    bool silverEnough = true, othersMet = true;
    double silver = 0;
    int heroLevel = 0;
    std::int64_t InstantCraft = 0; // gold
};

// A design, with the best materials that the player has for it.
struct DesignEntry {
    std::int64_t equipID = 0;
    bool isOrange = false;
    bool isMerge = false; // nothing but silver may be missing
    std::vector<ForgeSlot> cond;
    ForgeConditions retData;
};

// What the player can make in the smithy, and what he has for it.
struct EquipGemLogic : ForgeRules {
    // Those that can be made first, the highest first; then the others, the lowest first.
    static std::vector<DesignEntry> GetDesignList(EquipCate, Hero_Cate);
    static DesignEntry GetDesign(std::int64_t design);
    static ForgeConditions CheckMergeCond(std::int64_t design);
    static std::int64_t GetMergeTime(std::int64_t design);
    // The piece that an orange design uses up: the one that will be missed least.
    static ObjectId GetSourcePiece(std::int64_t design);
    // The smithy has work to offer, whatever the player holds.
    static bool GetCanEquip() { return true; }

    // The bag's list; of equipment what isn't set aside: worn pieces first, then the best.
    static std::vector<BagEntry> GetMergeList(std::int64_t category);
    // The hero who wears it is away with an army.
    static bool isOnTheMarch(ObjectId equipment);
    static std::vector<BagEntry> GetGemsFor(ObjectId equipment, City_Position);
};
