/*
 * Heals or dismisses the wounded of a player. An order paid with resources moves them from the
 * injured to those in cure and starts a timer; any other way of paying brings them home at once.
 * When the timer ends they return to the city, or, if it was broken off, to the injured with the
 * price refunded. The timer itself doesn't say who is healed: that is whoever is in the state
 * Troop_Cure, so no two healings may run side by side.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/rules/troops/BarracksRules.h"
#include "localserver/Handlers.h"
#include "localserver/goods/bill.h"
#include "localserver/troops/garrison.h"
#include "localserver/troops/orders.h"
#include <algorithm>

namespace
{
using enum TroopState;

constexpr const char *Healing = "healing"; // one at a time, of all troops in the state Troop_Cure

tutorial::CureTroopPB healingRecord(const Player &player, const Timer &healing)
{
    tutorial::CureTroopPB record;
    *record.mutable_city() = player.city().cityid();
    *record.mutable_timeinfo() = player.timeInfo(healing.id());
    record.mutable_timeinfo()->set_timeid(healing.id()); // also when it is over
    writeTroops(*record.mutable_troop(), troopsIn(player, Troop_Cure));
    return record;
}

void healings(Player &player)
{
    tutorial::CureTroopListPB reply;
    for (const Timer &healing : player.timers(Healing))
        *reply.add_curetrooplist() = healingRecord(player, healing);
    player.send(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, reply);
}

// Healing counts as a deed for each kind, with its number.
void healed(Player &player, const TroopCounts &troops)
{
    regainTroops(player, troops);
    for (const auto &[troop, count] : troops)
        player.did({Deed::Healed, troop, count});
}

void healingEnded(Player &player, const Timer &healing, bool finished)
{
    const TroopCounts patients = troopsIn(player, Troop_Cure);
    // The record lists those who are in cure, so it has to go out before they are moved;
    // afterwards it would be empty.
    if (finished)
        player.send(CMD_TROOP_MODULE, STC_CURE_TROOP_FINISH, healingRecord(player, healing));
    shift(player, Troop_Cure, patients, -1);
    if (finished)
        return healed(player, patients);
    // Broken off: the patients lie injured again as before the order. Their power doesn't change,
    // since it only comes back with regainTroops.
    shift(player, Troop_Injured, patients);
    player.refund(healing);
    tellTroops(player);
}

// All refusals come before the first change, and the charge is the last of them, so a refused
// order moves nobody.
int heal(Player &player, const tutorial::CureTroopPB &order)
{
    const TroopCounts wounded = troopsNamed(player, order.troop());
    const auto way = ProductionMode(order.productionmode());
    if (wounded.empty() || !holds(player, Troop_Injured, wounded))
        return Err_Not_Enough;
    // Only a healing that takes time needs the queue; one that is done at once may be ordered
    // while another runs.
    if (way == PM_Resources && !player.timers(Healing).empty())
        return Err_Building_Queue_Is_Full;
    const Bill bill = BarracksRules::healingBill(player, wounded);
    if (const int err = charge(player, bill, way))
        return err;
    shift(player, Troop_Injured, wounded, -1);
    if (way != PM_Resources) {
        healed(player, wounded);
        return Err_None;
    }
    shift(player, Troop_Cure, wounded);
    // The price goes along with the timer for the refund.
    player.start({.kind = Healing, .queue = CureProQue, .seconds = bill.seconds, .paid = bill.cost});
    healings(player);
    tellTroops(player);
    return Err_None;
}

// The power stays as it is: it fell when these troops were lost.
int dismissWounded(Player &player, const tutorial::TroopProductPB &order)
{
    const TroopCounts wounded = troopsNamed(player, order.troop());
    if (wounded.empty() || !holds(player, Troop_Injured, wounded))
        return Err_Not_Enough;
    shift(player, Troop_Injured, wounded, -1);
    tellTroops(player);
    return Err_None;
}

// A tenth of the player's troops, as far as there are beds.
void wound(Player &player)
{
    // The beds are counted anew for each kind, as those just wounded fill some. With 60 free beds,
    // 1000 of the first kind give min(100, 60) = 60 wounded and the next kind none. Fewer than 10
    // of a kind give 0.
    for (const auto &[troop, count] : troopsAtHome(player)) {
        const TroopCounts hurt{{troop, std::min(count / 10, freeBeds(player))}};
        takeTroops(player, hurt);
        loseTroops(player, hurt);
        woundTroops(player, hurt);
    }
}
}

void hospitalRules(Handlers &on)
{
    on.timer(Healing, healingEnded, [](Player &player, const Timer &) { healings(player); });
    on.trouble("wound", wound);
    on.on(CMD_TROOP_MODULE, CTS_REQUEST_CURE_TROOP_LIST, healings);
    on.order(CMD_TROOP_MODULE, CTS_CURE_TROOP, heal);
    on.order(CMD_TROOP_MODULE, CTS_DISMISS_INJURED_TROOP, dismissWounded);
}
