#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/rules/heroes/HeroDraw.h"
#include "proto/RoulettePB.fwd.h"
#include <memory>
#include <optional>
#include <vector>

inline constexpr ViewEvent<HeroDraw> event_get_buy_hero_reward;
inline constexpr ViewEvent<> event_get_buy_hero_time;

// The draws at the heroes' altar: what they cost, when they are free, and what the last one brought.
class BuyHeroMgr : public Manager, public CmdHandler
{
public:
    BuyHeroMgr();
    void Refresh() override;

    DrawPrice getRecruitMoney(BuyHeroType) const;
    // The caller shows the veil while the answer is awaited.
    void RequestBuyHero(const HeroDraw &);
    const std::vector<ObjectCount> &getreward() const { return rewards; }

    // Seconds until a draw is free: 0 while one waits, NoFreeDraw when none is left, nothing until the server
    // has told.
    void RequestBuyHeroFreeTime();
    std::optional<std::int64_t> getSilverRemainingTime() const { return told.silver.remaining(); }
    std::optional<std::int64_t> getGoldRemainingTime() const { return told.gold.remaining(); }

    // The event in which VIPs draw for a featured hero; 0 seconds end it.
    void startVipEventTime(std::int64_t seconds);
    std::int64_t getVipEventTime() const { return vipEvent->remaining(); }
    bool isTheEventByVip() const { return told.isOpenVip && getVipEventTime() > 0; }
    // Nothing while it doesn't run.
    std::optional<std::int64_t> getRewardHeroID() const;
    std::optional<int> getNeedVipLV() const;

private:
    class FreeDraw
    {
    public:
        FreeDraw() = default;
        explicit FreeDraw(std::int64_t seconds);
        std::optional<std::int64_t> remaining() const;
        bool operator==(const FreeDraw &) const = default;

    private:
        std::optional<TimeInfo> wait;
        bool usedUp = false;
    };

    void FreeTimeBack(const tutorial::TavernLotteryRefreshTimePB &);
    void RewardListListBack(const tutorial::TavernLotteryRequestPB &);

    bool wasFree = false; // the last draw, whose answer needn't say so
    std::vector<ObjectCount> rewards;
    struct Told {
        std::int64_t rewardHeroID = 0;
        bool isOpenVip = false;
        int needVipLV = 0;
        FreeDraw silver, gold;
        bool operator==(const Told &) const = default;
    } told;
    std::shared_ptr<TimeInfo> vipEvent = std::make_shared<TimeInfo>();
    TimerItem vipEventEnds;
};

inline constexpr auto &buyHeroMgr = sharedMgr<BuyHeroMgr>;
