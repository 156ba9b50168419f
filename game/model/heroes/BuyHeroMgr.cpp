/*
 * Sends the orders for hero draws and keeps what the server last said of rewards, free draws and
 * the VIP event. A granted draw stores its rewards, asks for the free times again and then tells
 * the views. The VIP event needs two things that arrive separately: the open flag in told and the
 * time left in vipEvent.
 */
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "proto/RoulettePB.pb.h"
#include "proto/globalcmd.h"

BuyHeroMgr::BuyHeroMgr()
{
    activityMgr().recruitment = [this](std::int64_t seconds) { startVipEventTime(seconds); };
    onGranted(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, &BuyHeroMgr::FreeTimeBack);
    on(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_BACK, &BuyHeroMgr::RewardListListBack);
    // When the time runs out, both the activity and the free draws are asked for anew, as what was
    // told of them may no longer hold.
    vipEventEnds.addStopEventListener([this] {
        activityMgr().RequestData(soloType::Solo_Buy);
        RequestBuyHeroFreeTime();
    });
}

void BuyHeroMgr::Refresh()
{
    rewards.clear();
    // Empties the waits too, so the remaining times read as nothing until FreeTimeBack runs again.
    told = {};
    *vipEvent = {};
    vipEventEnds.removeTime();
}

DrawPrice BuyHeroMgr::getRecruitMoney(BuyHeroType kind) const
{
    return DrawPrice::of(kind, cityMgr().castleLevel(),
                         cityMgr().getExactActivites(ActivitiesType::Get_Hero));
}

void BuyHeroMgr::RequestBuyHero(const HeroDraw &draw)
{
    // Done before the order goes out, so it can't touch what the answer brings.
    heroMgr().setNewHeroByEmpty();
    wasFree = draw.isFree;
    tutorial::TavernLotteryRequestPB order;
    order.set_isfree(draw.isFree);
    order.set_ltype(int(draw.LType));
    order.set_ttype(int(draw.TType));
    send(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY, order);
}

void BuyHeroMgr::RewardListListBack(const tutorial::TavernLotteryRequestPB &reply)
{
    // This refusal opens the way to recharging instead of the usual error text.
    if (reply.err() == Err_TavernLottery_CondNotMeet)
        return ErrHandle::PopGoToRecharge();
    if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err());
    // Stored before the event goes out, since its listeners can read them through getreward.
    rewards = countsOf(reply.rewardlist());
    RequestBuyHeroFreeTime();
    gViewEvent().dispatch(event_get_buy_hero_reward,
                          HeroDraw{BuyHeroType(reply.ltype()), DrawCount(reply.ttype()), wasFree});
}

void BuyHeroMgr::RequestBuyHeroFreeTime()
{
    fetch(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME);
}

void BuyHeroMgr::FreeTimeBack(const tutorial::TavernLotteryRefreshTimePB &reply)
{
    // The answer is taken over as one whole, and the views are only told if takeOver returns true.
    if (takeOver(told, {reply.rewardheroid(), reply.isopenvip(), reply.needviplv(),
                        FreeDraw(reply.silverremainingtime()), FreeDraw(reply.goldremainingtime())}))
        gViewEvent().dispatch(event_get_buy_hero_time);
}

// A negative number means that no free draw is left: -1 gives a wait of 0 with usedUp set, while
// 30 counts down from 30.
BuyHeroMgr::FreeDraw::FreeDraw(std::int64_t seconds)
    : wait(TimeInfo(std::max<std::int64_t>(seconds, 0))), usedUp(seconds < 0)
{
}

std::optional<std::int64_t> BuyHeroMgr::FreeDraw::remaining() const
{
    // No wait has been set yet, which differs from a wait that is over.
    if (!wait)
        return std::nullopt;
    return usedUp ? NoFreeDraw : wait->remaining();
}

void BuyHeroMgr::startVipEventTime(std::int64_t seconds)
{
    *vipEvent = TimeInfo(seconds);
    // With 0 seconds the time is overwritten but no timer is started. The timer is handed the
    // shared TimeInfo itself, not a number of seconds.
    if (seconds > 0)
        vipEventEnds.start(vipEvent);
}

std::optional<std::int64_t> BuyHeroMgr::getRewardHeroID() const
{
    return isTheEventByVip() ? std::optional(told.rewardHeroID) : std::nullopt;
}

std::optional<int> BuyHeroMgr::getNeedVipLV() const
{
    return isTheEventByVip() ? std::optional(told.needVipLV) : std::nullopt;
}
