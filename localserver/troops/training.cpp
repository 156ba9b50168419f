/*
 * Trains troops and traps and dismisses them. An order names a single kind, is measured against
 * the room for it and then charged; paid with resources it starts a timer, otherwise the troops
 * are there at once. Both ways end in trained, which adds them to the city and reports the deed.
 * Until then they exist only as the subject and count of the timer, so breaking it off needs no
 * more than a refund.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/troops/BarracksRules.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Handlers.h"
#include "localserver/goods/bill.h"
#include "localserver/troops/garrison.h"
#include "localserver/troops/orders.h"
#include <algorithm>

namespace
{
constexpr const char *Training = "training"; // of a kind of troops or traps, so many

// Goes by the category, so all kinds of one category share a queue.
QueueType queueOf(std::int64_t troop)
{
    return BarracksRules::GetQueueType(TroopLT::GetTroopCate(troop));
}

tutorial::TroopProductPB recordOf(const Player &player, const Timer &training)
{
    tutorial::TroopProductPB record;
    record.set_timeid(training.id());
    *record.mutable_city() = player.city().cityid();
    *record.mutable_timeinfo() = player.timeInfo(training.id());
    writeTroops(*record.mutable_troop(), {{training.subject(), training.count()}});
    return record;
}

void trainings(Player &player)
{
    tutorial::TroopProductDataPB reply;
    for (const Timer &training : player.timers(Training))
        *reply.add_troopproductlist() = recordOf(player, training);
    player.send(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, reply);
}

void trained(Player &player, std::int64_t troop, std::int64_t count)
{
    gainTroops(player, {{troop, count}});
    player.did({Deed::Trained, troop, count});
}

void trainingEnded(Player &player, const Timer &training, bool finished)
{
    if (!finished)
        return player.refund(training);
    player.send(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_FINISH, recordOf(player, training));
    trained(player, training.subject(), training.count());
}

// Traps in training have their room already, or several orders together could overfill the wall:
// room for 500, with 300 standing and 100 in training, leaves 100.
std::int64_t roomOnTheWall(const Player &player)
{
    std::int64_t room = capacityOf(player, Build_Cate::Build_Wall);
    for (const auto &[trap, count] : trapsOf(player))
        room -= count;
    for (const Timer &training : player.timers(Training))
        if (isTrap(training.subject()))
            room -= training.count();
    return room;
}

// The most that one order may hold; 0 without the building that trains them.
std::int64_t largestOrder(const Player &player, std::int64_t troop)
{
    // The first building that lists the kind sets the limit. A kind that no barracks list is
    // measured by the wall, as traps are.
    for (const int building : BarracksRules::Barracks)
        if (std::ranges::count(BuildLT::GetBarrackTroopList(building), troop))
            return capacityOf(player, building);
    return roomOnTheWall(player);
}

int train(Player &player, const tutorial::TroopProductPB &order)
{
    const TroopCounts wanted = troopsNamed(player, order.troop());
    const auto way = ProductionMode(order.productionmode());
    // Also catches a list that troopsNamed has refused, as that comes back empty.
    if (wanted.size() != 1)
        return Err_Train_Cond;
    const auto [troop, count] = *wanted.begin();
    if (count > largestOrder(player, troop))
        return Err_Train_Max;
    // One training at a time in each queue, while other queues may run beside it. What is finished
    // at once takes no place in a queue and isn't held up by one.
    if (way == PM_Resources &&
        std::ranges::count(player.timers(Training), int(queueOf(troop)), &Timer::queue))
        return Err_Building_Queue_Is_Full;
    const Bill bill = BarracksRules::trainingBill(player, troop, count);
    // Charged only after all other checks, so that a refused order costs nothing.
    if (const int err = charge(player, bill, way))
        return err;
    if (way == PM_Resources)
        beginTraining(player, troop, count, bill.seconds, bill.cost);
    else
        trained(player, troop, count);
    return Err_None;
}

// Takes only from the idle, so wounded men and those on the march can't be dismissed here. As the
// troops are gone for good, their power goes as well, which taking them alone would leave.
int dismiss(Player &player, const tutorial::TroopProductPB &order)
{
    const TroopCounts troops = troopsNamed(player, order.troop());
    if (troops.empty() || !takeTroops(player, troops))
        return Err_Not_Enough;
    loseTroops(player, troops);
    return Err_None;
}
}

// Starts the timer without charging or checking anything; the caller has done that. What is passed
// as paid is what a broken off training gives back, so one that was free is left without a price.
void beginTraining(Player &player, std::int64_t troop, std::int64_t count, std::int64_t seconds,
                   PairList paid)
{
    player.start({.kind = Training,
                  .queue = queueOf(troop),
                  .seconds = seconds,
                  .subject = troop,
                  .count = count,
                  .paid = std::move(paid)});
    // Sent after the start, so that the list already has the new training.
    trainings(player);
}

void trainingRules(Handlers &on)
{
    on.timer(Training, trainingEnded, [](Player &player, const Timer &) { trainings(player); });
    on.on(CMD_TROOP_MODULE, CTS_TROOP_PRODUCT_DATA, trainings);
    on.order(CMD_TROOP_MODULE, CTS_REQUEST_TROOP_PRODUCT, train);
    on.order(CMD_TROOP_MODULE, CTS_DISMISS_TROOP, dismiss);
}
