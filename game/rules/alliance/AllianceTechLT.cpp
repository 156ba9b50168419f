/*
 * Answers what alliance technologies cost, need and give. Three tables are read into one
 * Technologies: experience by technology and level, boosts, and donations. GetEffect gets the id
 * of a boost from getBuffObjID and its numbers from ObjectLT.
 */
#include "game/rules/alliance/AllianceTechLT.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/tables/TableReader.h"
#include <array>
#include <map>

namespace
{
struct LevelRow {
    std::int64_t Index = 0, UpgradeCond = 0;
    int Lv = 0;

    void read(TableReader &cell)
    {
        cell("Index", Index)("Lv", Lv).once().positive("UpgradeCond", UpgradeCond);
    }
};

struct BuffRow {
    std::int64_t TechnologyID = 0, NormalBuff = 0, SuperBuff = 0;
    PairList NormalBuffCond, SuperBuffCond;

    void read(TableReader &cell)
    {
        cell("TechnologyID", TechnologyID).once()("NormalBuff", NormalBuff)("SuperBuff", SuperBuff);
        cell.maybe("NormalBuffCond", NormalBuffCond).maybe("SuperBuffCond", SuperBuffCond);
    }
};

struct DonateRow {
    std::int64_t Index = 0;
    std::array<AllianceTechLT::Donation, 3> tiers;

    void read(TableReader &cell)
    {
        cell("Index", Index).once();
        auto tier = tiers.begin();
        // The order fixes the tiers: Normal is 0, Middle 1, Super 2, and GetDonation counts on it.
        // There must be no more names than tiers, or the iterator would run past the array. Each
        // name starts the column names, as in NormalDonateConsume.
        for (const std::string size : {"Normal", "Middle", "Super"}) {
            cell(size + "DonateConsume", tier->Consume)(size + "Reward", tier->Reward);
            cell(size + "AcquireExp", tier->AcquireExp);
            ++tier;
        }
    }
};

struct Technologies {
    std::map<std::pair<std::int64_t, int>, std::int64_t> experience; // by technology and level
    std::map<std::int64_t, BuffRow> buffs = readTable("L_AllianceTechnologyAddBuff", &BuffRow::TechnologyID);
    std::map<std::int64_t, DonateRow> donations = readTable("L_AllianceTechnologyDonate", &DonateRow::Index);

    Technologies()
    {
        for (const LevelRow &row : readTable<LevelRow>("L_AllianceTechnology"))
            experience[{row.Index, row.Lv}] = row.UpgradeCond;
    }
};
const Lookup<Technologies> technologies;
}

IdValue AllianceTechLT::Donation::price(int researchWay) const
{
    // front() and back() are undefined on an empty list.
    if (Consume.empty())
        return {};
    // With two entries, way 1 pays the second and any other way the first; with a single entry
    // both pay the same.
    return researchWay == 1 ? Consume.back() : Consume.front();
}

AllianceTechLT::Donation AllianceTechLT::GetDonation(std::int64_t techID, int donatetype)
{
    // Types count from 1 and tiers from 0: 2 gives tier 1, 3 gives tier 2, and anything else tier
    // 0.
    return valueIn(technologies->donations, techID)
        .tiers[donatetype == 2 || donatetype == 3 ? donatetype - 1 : 0];
}

std::optional<std::int64_t> AllianceTechLT::getTechUpgradeCond(std::int64_t techID, int lv)
{
    const auto *found = findIn(technologies->experience, {techID, lv});
    return found ? std::optional(*found) : std::nullopt;
}

AllianceTechLT::BaseAndAdd AllianceTechLT::GetBaseAndAddTech()
{
    BaseAndAdd ids;
    // Each technology lands in exactly one list, in rising order of id, as the map is sorted.
    for (const auto &[techID, row] : technologies->buffs)
        (isBase(techID) ? ids.base : ids.add).push_back(techID);
    return ids;
}

bool AllianceTechLT::isBase(std::int64_t techID)
{
    const BuffRow &row = valueIn(technologies->buffs, techID);
    // Base means a normal boost with at least one of the two conditions empty. With both filled,
    // or without a normal boost, it counts as an additional one.
    return row.NormalBuff && (row.NormalBuffCond.empty() || row.SuperBuffCond.empty());
}

std::int64_t AllianceTechLT::getBuffObjID(std::int64_t techID, AllianceBuffKind kind)
{
    const BuffRow &row = valueIn(technologies->buffs, techID);
    return kind == AllianceBuffKind::super ? row.SuperBuff : row.NormalBuff;
}

PairList AllianceTechLT::GetTechActivateConsume(std::int64_t techID, AllianceBuffKind kind)
{
    const BuffRow &row = valueIn(technologies->buffs, techID);
    return kind == AllianceBuffKind::super ? row.SuperBuffCond : row.NormalBuffCond;
}

std::optional<IdValue> AllianceTechLT::GetEffect(std::int64_t techID, int lv, AllianceBuffKind kind)
{
    const std::int64_t boost = getBuffObjID(techID, kind);
    // An id of 0 means that the technology has no boost of this kind.
    if (!boost)
        return std::nullopt;
    const auto bonuses = ObjectLT::GetBuffResult(boost);
    if (bonuses.empty())
        return std::nullopt;
    // Only the first bonus counts, even if the boost has several.
    const auto [bonus, base] = *bonuses.begin();
    // Level 1 gives the base alone, and each further level adds the ratio: 0.1 with a ratio of
    // 0.02 makes 0.16 at level 4. Without a ratio the level changes nothing.
    return IdValue{bonus, base + ObjectLT::GetRatio(boost).value_or(0) * (lv - 1)};
}
