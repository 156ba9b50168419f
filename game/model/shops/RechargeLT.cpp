/*
 * Reads the packs from the recharge table, picks out the standard ones by id, and gives each the
 * store's price where there is one.
 */
#include "game/model/shops/RechargeLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/model/shops/RechargeMgr.h"

void RechargePack::read(TableReader &cell)
{
    cell("Id", Id)("ROriginalAmount", ROriginalAmount)("ROther", ROther)("productID", productID);
}

std::string RechargePack::priceStr() const
{
    return rechargeMgr().GetPriceStr(productID).value_or("$" + std::to_string(ROriginalAmount));
}

namespace
{
struct Packs {
    std::vector<RechargePack> all = readTable<RechargePack>("L_RechargeInfo");
};
const Lookup<Packs> packs;
}

std::vector<RechargePack> RechargeLT::GetStandardPacks()
{
    std::vector<RechargePack> standard = packs->all;
    // Works on a copy and keeps the table's order; both 123001 and 123005 stay in.
    std::erase_if(standard, [](const RechargePack &pack) { return pack.Id < 123001 || pack.Id > 123005; });
    return standard;
}
