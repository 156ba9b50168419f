#pragma once
#include "game/core/constants/alliance.h"
#include "game/core/tables/TableCell.h"
#include <optional>
#include <vector>

// What an alliance can find out. An unknown technology is answered with nothing.
struct AllianceTechLT {
    static constexpr int MaxLevel = 10;

    // A common, high or super donation.
    struct Donation {
        PairList Consume; // its prices, of which the server chooses one: a resource, or gold
        IdValue Reward;
        std::int64_t AcquireExp = 0;

        IdValue price(int researchWay) const;
    };
    // The tiers count from 1; any other is the common one.
    static Donation GetDonation(std::int64_t techID, int donatetype);
    // Experience that takes it from this level to the next.
    static std::optional<std::int64_t> getTechUpgradeCond(std::int64_t techID, int lv);

    // Base technologies always work; the others are switched on for a time. Both lists are sorted.
    struct BaseAndAdd {
        std::vector<std::int64_t> base, add;
    };
    static BaseAndAdd GetBaseAndAddTech();
    static bool isBase(std::int64_t techID);

    // The boost that it gives, 0 for none; ObjectLT knows its bonuses.
    static std::int64_t getBuffObjID(std::int64_t techID, AllianceBuffKind = AllianceBuffKind::normal);
    static PairList GetTechActivateConsume(std::int64_t techID, AllianceBuffKind);
    // The first bonus of that boost, and its share at a level.
    static std::optional<IdValue> GetEffect(std::int64_t techID, int lv,
                                            AllianceBuffKind = AllianceBuffKind::normal);
};
