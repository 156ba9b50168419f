/*
 * Works out who lies wounded or healing from the barracks' counts, what a healing costs, and which
 * healing the stores can pay for. It keeps no state: each call reads the numbers anew.
 */
#include "game/model/troops/HospitalLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include <algorithm>

HospitalLogic::Info HospitalLogic::GetHospitalInfo()
{
    Info info;
    for (const TroopItem *item : barracksMgr().getTroops()) {
        const Wounded kind{item->ObjectID, item->count(TroopState::Troop_Injured),
                           item->count(TroopState::Troop_Cure)};
        if (kind.wounded > 0 || kind.healing > 0)
            info.kinds.push_back(kind);
        info.InjuredCount += kind.wounded;
        info.CureCount += kind.healing;
    }
    info.MarchSize = cityMgr().city().GetMarchSize(Build_Cate::Build_Hospital);
    // Only the total is cut: with 500 beds and kinds of 400 and 300 wounded it is 500, while the
    // kinds still add up to 700.
    info.InjuredCount = std::min(info.InjuredCount, info.MarchSize);
    return info;
}

HospitalLogic::Quote HospitalLogic::GetTroopCureInfo(const TroopCounts &chosen)
{
    const Bill bill = BarracksRules::healingBill(ownRealm(), chosen);
    return {bill.cost, bill.seconds, GeneralLogic::GetMinGlod(double(bill.seconds))};
}

TroopCounts HospitalLogic::GetAllTroopCureInfo()
{
    TroopCounts chosen;
    PairList committed;
    for (const Wounded &kind : GetHospitalInfo().kinds) {
        const TroopItem &item = *barracksMgr().GetTroopItem(kind.ObjectID);
        const std::int64_t count =
            BarracksLogic::affordable(item.GetTroopCond().cure, kind.wounded, committed);
        if (count == 0)
            continue;
        chosen[kind.ObjectID] = count;
        // What is chosen counts as spent for the kinds that follow, or two of them would claim the
        // same stock.
        committed = GeneralLogic::MergeCond(committed, item.GetTroopCond(count).cure);
    }
    return chosen;
}
