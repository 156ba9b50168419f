/*
 * Plans the notices that the phone shows while the game sleeps. setPushData takes back the earlier
 * ones, has gather read the managers into a PushFacts, lets notices turn it into texts with delays
 * in seconds from now, and schedules those that the player wants. The clock is read again while
 * delays are worked out, so the facts should be fresh. pushList remembers what was scheduled, so
 * that removePushData can take it back.
 */
#include "game/model/queues/PushLogic.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/times.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/city/producers.h"
#include <algorithm>
#include <cmath>
#include <ctime>
#include <map>

namespace
{
constexpr std::int64_t FiveMinutes = 300;

// The notices that the phone holds now, each with the player to whom it speaks.
std::map<std::string, std::int64_t> pushList;

std::tm localTime(std::int64_t unixTime)
{
    const std::time_t time = unixTime;
    std::tm fields{};
    localtime_r(&time, &fields);
    return fields;
}

// Seconds until 8 in the morning of the day of that moment.
std::int64_t untilMorningOf(std::int64_t unixTime)
{
    std::tm day = localTime(unixTime);
    day.tm_hour = 8;
    day.tm_min = day.tm_sec = 0;
    // Lets mktime find out whether summer time holds at 8; the flag of the given moment could be
    // wrong on a day when the clocks change.
    day.tm_isdst = -1;
    return std::mktime(&day) - scheduler().unixTime();
}

// Nobody wants to be woken: what falls between 22 and 8 waits for the morning.
std::int64_t byDay(std::int64_t delay)
{
    // At 20:00 a delay of 3 hours would fall on 23:00 and becomes 12 hours, to 8:00; one of 10
    // hours would fall on 6:00 and becomes 12 hours too.
    const std::int64_t moment = scheduler().unixTime() + delay;
    const int hour = localTime(moment).tm_hour;
    if (hour < 8)
        return untilMorningOf(moment);
    if (hour >= 22)
        return untilMorningOf(moment + ONE_DAY_SEC - 1);
    return delay;
}

// The same time of day after some days, or the morning that follows it.
std::int64_t daysFromNow(int days)
{
    const int hour = localTime(scheduler().unixTime()).tm_hour;
    // Early hours move up to 10, and 23 moves to 10 of the next day: at 23:30 the shift is 11
    // hours and 3 days end at 10:30. From 10:00 to 22:59 nothing is shifted.
    const int shift = hour < 10 ? 10 - hour : hour == 23 ? 34 - hour : 0;
    return days * ONE_DAY_SEC + shift * ONE_HOUR_SEC;
}

bool trains(QueueType type)
{
    return type == ArmyProQue || type == HoresProQue || type == ShootingRangeProQue || type == SiegeProQue;
}

using Notices = std::vector<PushNotice>;

void addRunning(const std::vector<QueueRecord> &running, Notices &list)
{
    const QueueRecord *lastTraining = nullptr; // said once, when all troops are ready
    const auto add = [&](const QueueRecord &record) {
        list.push_back({record.timeInfo->remaining(), record.pushDesc, record.key, record.pushType});
    };
    for (const QueueRecord &record : running) {
        if (!record.needPush)
            continue;
        // Of trainings with 300, 900 and 600 seconds left, the one with 900 speaks for the rest.
        if (!trains(record.queueType))
            add(record);
        else if (!lastTraining || lastTraining->timeInfo->remaining() < record.timeInfo->remaining())
            lastTraining = &record;
    }
    if (lastTraining)
        add(*lastTraining);
}

void addChests(const PushFacts::Chests &chests, Notices &list)
{
    const auto &places = chests.places;
    const auto opening = [](const auto &place) { return place.opening; };
    const auto empty = [](const auto &place) { return place.chestID == 0; };
    if (std::none_of(places.begin(), places.end(), opening) &&
        !std::all_of(places.begin(), places.end(), empty))
        list.push_back({FiveMinutes, i18n("push_send_content_16"), "notOpen", PushChest});

    // The soonest of the free chest and the chests being opened: 7200 and 1800 seconds give 1800.
    // A countdown that has run out becomes 10 seconds, as does a free chest ready now.
    std::int64_t ready = chests.freeOne ? 10 : std::min<std::int64_t>(chests.freeCountdown, 99999999);
    for (const auto &place : places)
        if (place.opening)
            ready = std::min(ready, place.countdown);
    list.push_back({ready > 0 ? ready : 10, i18n("push_send_content_17"), "canOpen", PushChest});

    // A legend's chest is lost if nobody opens it in time.
    const auto legend = std::find_if(places.begin(), places.end(), [](const auto &place) {
        return !place.unlocked && place.chestID % 10 == 4;
    });
    if (legend == places.end() || legend->countdown <= 0)
        return;
    const std::string key = "legend_chest_";
    // With 700 seconds left the warnings come after 400 and 100 seconds; with 400 left, just the 5
    // minute one after 100. At exactly 300 neither fits, and the notice below takes over.
    for (const int minutes : {5, 10})
        if (const std::int64_t before = minutes * ONE_MINUTE_SEC; legend->countdown > before)
            list.push_back({legend->countdown - before, i18n("push_send_content_36", {{"time", minutes}}),
                            key + std::to_string(before), PushChest});
    if (legend->countdown <= FiveMinutes)
        list.push_back({3, i18n("push_send_content_37"), key + "1", PushChest});
}

void addHeroes(const PushFacts &facts, Notices &list)
{
    for (const auto &hero : facts.deadHeroes)
        list.push_back({hero.revivesIn, i18n("push_send_content_25", {{"name", hero.name}}), "revive"});
    if (!facts.freeRecruitment)
        return;
    std::int64_t delay = *facts.freeRecruitment;
    // -1 waits for a morning: at 01:00 the one of the next day, 31 hours away. A positive delay is
    // kept out of the night, and 0 becomes 15 seconds.
    if (delay == -1)
        delay = untilMorningOf(scheduler().unixTime() + ONE_DAY_SEC - 1);
    else if (delay > 0)
        delay = byDay(delay);
    list.push_back({delay ? delay : 15, i18n("push_send_content_26"), "recruit"});
}

void addCity(const PushFacts &facts, Notices &list)
{
    if (facts.shield > FiveMinutes)
        list.push_back({facts.shield - FiveMinutes,
                        i18n("push_send_content_19", {{"buff", i18n("buff_name_455")}}), "Warfree",
                        PushBattle});

    double full = 0; // said once, when the last store is full
    // Stores that make nothing are skipped, which also avoids a division by zero. With 2000 of
    // 5000 in store and 3600 an hour, 3000 seconds remain. Full stores add nothing, and if no
    // store has room left no notice is made.
    for (const auto &store : facts.stores)
        if (store.perHour > 0)
            full = std::max(full, (store.most - store.amount) / (store.perHour / ONE_HOUR_SEC));
    if (full > 0)
        list.push_back({full <= 1 ? 20 : std::int64_t(std::ceil(full)), i18n("push_send_content_34"),
                        "res_max", PushMaxResource});
    if (facts.goldOre > 0)
        list.push_back({facts.goldOre, i18n("push_send_content_35"), "gold_ore", PushMaxResource});
}

void addEvents(const PushFacts &facts, Notices &list)
{
    if (facts.throneWar > FiveMinutes)
        list.push_back(
            {facts.throneWar - FiveMinutes, i18n("push_send_content_39", {{"time", 5}}), "Throne_cdTime"});
    if (const auto &fund = facts.growthFund) {
        const std::int64_t evening = 20 * ONE_HOUR_SEC;
        // serverTime is the second of the day. At 19:00 the notice comes in 1 hour, or in 25 if
        // claimed is set; at 21:00 it comes in 23.
        const bool tomorrow = fund->serverTime >= evening || fund->claimed;
        list.push_back({evening + (tomorrow ? ONE_DAY_SEC : 0) - fund->serverTime,
                        i18n("push_send_content_38"), "grow_plan"});
    }
}

void gatherProduction(const CityItem &city, PushFacts &facts)
{
    for (const Producer &producer : producers)
        for (const BuildingItem *building : city.GetBuildings(producer.kind)) {
            const auto farm = BuildingLogic::GetFarmInfo(producer.kind, building->id.PrivateID);
            facts.stores.push_back({double(farm.OutPut), double(farm.CanGet), double(farm.MaxCanGet)});
        }
    if (city.getGoldOreItem().isCollecting())
        facts.goldOre = city.getGoldOreItem().getProductTime();
}

PushFacts::Chests gatherChests()
{
    PushFacts::Chests chests{{}, chestsMgr().isFreeCanOpen(), chestsMgr().getFreeCountDown()};
    // For a locked chest the countdown is that of its slot, which is what the legend warnings in
    // addChests count down.
    for (const DropChest &chest : chestsMgr().getDropChestList())
        chests.places.push_back({int(chest.chestID), chest.isUnlock ? chest.countdown : chest.slotCountDown,
                                 chest.isActivate, chest.isUnlock});
    return chests;
}

// Each feature adds what it knows.
PushFacts gather()
{
    PushFacts facts;
    gatherProduction(*cityMgr().GetCurrentCityItem(), facts);
    if (const TimeInfo *war = throneWarMgr().getThroneCountdown())
        facts.throneWar = war->remaining();
    for (const QueueType type : {BuildingProQue, TechProQue, ArmyProQue, HoresProQue, ShootingRangeProQue,
                                 SiegeProQue, TrapProQue, EquipMergeProQue, CureProQue})
        for (QueueRecord &record : QueueLogic::GetTimeQueue(type))
            facts.running.push_back(std::move(record));
    if (const Buff *shield = buffMgr().GetBuff(PropertyAdditionID::WarFreeBuff))
        facts.shield = shield->timeInfo->remaining();
    for (const HeroItem *hero : heroMgr().GetHeroListByState(HeroState::Dead))
        facts.deadHeroes.push_back({hero->GetName(), hero->reviveTime->remaining()});
    facts.chests = gatherChests();
    facts.freeRecruitment = buyHeroMgr().getSilverRemainingTime();
    // growPlanList must not be empty for an active fund, as front() reads its first plan.
    if (const GrowUpData *fund = shopMgr().getGrowUpData(); fund && fund->isActive)
        facts.growthFund = {activityMgr().secondOfDay(),
                            fund->growPlanList.front().status == GrowPlanStatus::Claimed};
    return facts;
}
}

std::vector<PushNotice> PushLogic::notices(const PushFacts &facts)
{
    Notices list;
    addRunning(facts.running, list);
    // At 23:00 one day later would fall in the night, so this one moves to 8:00, 33 hours away.
    list.push_back({byDay(ONE_DAY_SEC), i18n("push_send_content_31"), "1day"});
    list.push_back({daysFromNow(3), i18n("push_send_content_32"), "3day"});
    list.push_back({daysFromNow(7), i18n("push_send_content_33"), "7day"});
    if (facts.chests)
        addChests(*facts.chests, list);
    addHeroes(facts, list);
    addCity(facts, list);
    addEvents(facts, list);
    // Stable, so notices with the same delay keep the order in which they were added.
    std::stable_sort(list.begin(), list.end(),
                     [](const PushNotice &a, const PushNotice &b) { return a.delay < b.delay; });
    return list;
}

void PushLogic::setPushData()
{
    // Without a city there is nothing to gather, and the notices already scheduled stay.
    if (!cityMgr().GetCurrentCityItem())
        return;
    // Comes before the new ones: a notice whose reason is gone, such as a finished queue, gets no
    // successor and would otherwise stay scheduled.
    removePushData();
    const std::int64_t player = playerMgr().GetPlayerid();
    for (const PushNotice &notice : notices(gather())) {
        // PushCommon goes out whatever the player chose; the other kinds need the player's
        // consent.
        if (notice.type != PushCommon && !playerMgr().GetPushState(notice.type))
            continue;
        phone().notices.schedule(double(notice.delay), playerMgr().GetName() + "," + notice.text, notice.key,
                                 player);
        pushList[notice.key] = player;
    }
}

void PushLogic::removePushData()
{
    // The player is stored with the key because removal needs both, and another player may have
    // logged in since.
    for (const auto &[key, player] : pushList)
        phone().notices.remove(key, player);
    pushList.clear();
}
