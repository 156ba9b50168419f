/*
 * Works out what the player can train, strengthen, carry or build from the current stores, troops
 * and city levels. It holds no state: each call reads the managers afresh and changes nothing in
 * them. Costs come from trainingBill, whose list price decides what is affordable, while
 * GetTrainingCost gives the reduced cost.
 */
#include "game/model/troops/BarracksLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>

BarracksLogic::Quote BarracksLogic::IsCanProductTroop(std::int64_t id, std::int64_t count)
{
    const Bill bill = trainingBill(ownRealm(), id, count);
    const GeneralLogic::Payment payment = GeneralLogic::CheckCond(bill.listPrice);
    // An order of 0 never counts as lacking resources, whatever the stores hold.
    return {.state = payment.enough || count == 0 ? OperateState::NotCond : OperateState::ResourceLack,
            .ResourceCond = payment.amounts,
            .RecruitTime = bill.seconds,
            .InstantCraft = bill.goldAtOnce(ownRealm())};
}

PairList BarracksLogic::GetTrainingCost(std::int64_t id, std::int64_t count)
{
    return trainingBill(ownRealm(), id, count).cost;
}

std::int64_t BarracksLogic::GetCanProductMaxSizeByWall(std::int64_t id, std::optional<std::int64_t> cap)
{
    if (!cap)
        cap = cityMgr().city().GetMarchSize(Build_Cate::Build_Barrack);
    // The bill for a single unit gives the price that affordable divides the stores by.
    return affordable(trainingBill(ownRealm(), id, 1).listPrice, *cap);
}

std::int64_t BarracksLogic::affordable(const PairList &costOfOne, std::int64_t cap, const PairList &committed)
{
    // Each resource with a price lowers the limit to what its uncommitted stock pays for, and free
    // ones are skipped to avoid dividing by 0. With a cap of 100, a stock of 500, 50 committed and
    // a price of 20, 450 / 20 = 22.5 gives 22. If more is committed than is there, the result is 0
    // and not negative.
    double most = double(cap);
    for (const auto &[resource, amount] : costOfOne)
        if (amount > 0)
            most = std::min(most, (itemMgr().GetItem(resource).value_or(0) - valueOf(committed, resource)) /
                                      amount);
    return std::int64_t(std::max(most, 0.0));
}

bool BarracksLogic::tipOfTrain(std::int64_t count)
{
    constexpr int GrownUp = 5;
    constexpr double Reserve = 1.15;
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // With room for 1000 the limit is 1150: 1000 idle troops and 200 more give the tip, 100 more
    // don't. Without a current city there is none.
    return city && city->GetBuildingLevel(Build_Cate::Build_Castle) < GrownUp &&
           double(city->GetMarchSize(Build_Cate::Build_Castle)) * Reserve <
               double(barracksMgr().GetIdleTroopTotalCount() + count);
}

std::vector<std::int64_t> BarracksLogic::GetTroopList(std::int64_t building)
{
    std::vector<std::int64_t> troops = BuildLT::GetBarrackTroopList(building);
    // A building without a list of its own gets the kinds that getTroops returns by default,
    // locked ones among them.
    if (troops.empty())
        for (const TroopItem *item : barracksMgr().getTroops())
            troops.push_back(item->ObjectID);
    return troops;
}

bool BarracksLogic::IsCanStrengthen(std::int64_t id)
{
    const bool unlocked = barracksMgr().CheckTroopLock(id);
    // A kind at level 3 is checked for the cost of level 4, a locked one for that of level 1.
    // Levels above the top are turned away before their cost is looked up, and so are locked kinds
    // that fragments don't unlock.
    const int wanted = unlocked ? barracksMgr().getTroopLv(id) + 1 : 1;
    if (wanted > TroopLT::GetTroopTopLv(id) || (!unlocked && !TroopLT::needsFragments(id)))
        return false;
    const TroopCond cost = TroopLT::GetTroopCond(id, wanted);
    return bagMgr().GetCountByOID(cost.fragment) >= double(cost.fragments) &&
           itemMgr().GetItem(SLAVE_COUNT).value_or(0) >= double(cost.slaves);
}

std::int64_t BarracksLogic::GetTroopLoad(std::int64_t people)
{
    // Fills the army from the highest troop level down. For 100 people, 60 idle troops with load
    // 10 and 80 of a lower level with load 5 give 600 + 40 * 5 = 800.
    auto troops = barracksMgr().getTroops();
    std::ranges::stable_sort(troops, std::greater(),
                             [](const TroopItem *item) { return TroopLT::GetLevel(item->ObjectID); });
    std::int64_t load = 0;
    for (const TroopItem *item : troops) {
        const std::int64_t taken = std::min(people, item->idle());
        load += taken * TroopLT::GetLoad(item->ObjectID);
        people -= taken;
    }
    return load;
}

std::int64_t BarracksLogic::GetTrapCapacity()
{
    return cityMgr().city().GetMarchSize(Build_Cate::Build_Wall);
}

std::int64_t BarracksLogic::GetTrapRoom()
{
    // Traps in the queue take up room before they are finished: 1000 places, 700 standing and 200
    // ordered leave 100. When more are counted than fit, the result is 0.
    std::int64_t room = GetTrapCapacity() - barracksMgr().GetIdleTroopTotalCount(TRAP_ARMY);
    for (const QueueOrder &order : barracksMgr().GetQueueOrders(TrapProQue))
        room -= order.count;
    return std::max<std::int64_t>(room, 0);
}
