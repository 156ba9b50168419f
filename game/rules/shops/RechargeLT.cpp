/*
 * Reads the recharge packs and the plans of the growth fund into two lists in table order, and
 * searches them by id. The lists are handed out by reference, except for the standard packs, which
 * are filtered afresh on each call.
 */
#include "game/rules/shops/RechargeLT.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"

void RechargePack::read(TableReader &cell)
{
    cell("Id", Id).once()("Rtype", Rtype)("Scales", Scales)("ROriginalAmount", ROriginalAmount);
    cell.positive("RToAmount", RToAmount)("ROther", ROther)("productID", productID)("LimitCount", LimitCount);
    cell("ScalesAmount", ScalesAmount)("ActivityID", ActivityID)("ActivityFlag", ActivityFlag);
}

void GrowPlanRow::read(TableReader &cell)
{
    cell("shopID", shopID).once()("cond", cond)("productID", productID)("scales", scales);
    cell.positive("totalDays", totalDays)("gain", gain).positive("result", result);
}

namespace
{
struct Tables {
    std::vector<RechargePack> packs = readTable<RechargePack>("L_RechargeInfo");
    std::vector<GrowPlanRow> plans = readTable<GrowPlanRow>("L_GrowPlan");
};
const Lookup<Tables> tables;
}

const std::vector<RechargePack> &RechargeLT::GetPacks()
{
    return tables->packs;
}

const RechargePack *RechargeLT::GetPack(std::int64_t id)
{
    // A plain search from the front; the result points into the shared list, or is null for an
    // unknown id.
    return findBy(GetPacks(), id, &RechargePack::Id);
}

std::vector<RechargePack> RechargeLT::GetStandardPacks()
{
    std::vector<RechargePack> standard = GetPacks();
    // Both ends stay: 123001 and 123005 are kept, 123006 goes. Nothing is sorted here, so the
    // order is the table's.
    std::erase_if(standard, [](const RechargePack &pack) { return pack.Id < 123001 || pack.Id > 123005; });
    return standard;
}

const std::vector<GrowPlanRow> &RechargeLT::GetPlans()
{
    return tables->plans;
}

const GrowPlanRow *RechargeLT::GetPlan(std::int64_t id)
{
    return findBy(GetPlans(), id, &GrowPlanRow::shopID);
}
