/*
 * Keeps the boosts that run for each player and adds up what they give. Boosts from items are
 * merged with those already running, while the alliance's and the throne's simply take the place
 * of the last one. Every entry is tied to a timer by the number stored in it, and its first
 * property says what it is for, so the order of properties matters. Before a list changes, the
 * troops' food is settled under the old boosts; afterwards the phone gets the new list.
 */
#include "localserver/boosts/boosts.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/tables/ObjectLT.h"
#include "game/rules/shops/VIPLT.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.pb.h"
#include "localserver/eraseIf.h"
#include "localserver/marches/rules.h"
#include "localserver/troops/troops.h"
#include <algorithm>
#include <ranges>

namespace
{
constexpr const char *Boost = "boost";

const auto &buffsOf(const Player &player)
{
    return player.state<saved::Boosts>().running();
}

// The phone never drops a boost by itself: it always gets the whole list.
void sendBuffs(Player &player)
{
    tutorial::BuffPropertyListPB list;
    for (const auto &buff : buffsOf(player)) {
        // Works on a copy in the message. The code here stores only the timer's number with a
        // boost, so the time left is looked up at each sending.
        auto &entry = *list.add_bufflist() = buff;
        *entry.mutable_timeinfo() = player.timeInfo(buff.timeinfo().timeid());
    }
    player.send(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
}

// 0 while none runs.
std::int64_t timeOfBuff(const Player &player, buffType kind, std::int64_t bonus)
{
    // Only the first property is compared, so a boost that gives this bonus as a side effect isn't
    // found. Every stored entry must have at least one property.
    for (const auto &buff : buffsOf(player))
        if (buff.bufftype() == int(kind) && buff.addproperty(0).addpropertyid() == bonus)
            return buff.timeinfo().timeid();
    return 0;
}

// What the boost is for comes from the other one, too, and as strongly.
bool isGivenBy(const tutorial::BuffPropertyPB &boost, const tutorial::BuffPropertyPB &other)
{
    // Not symmetric: only the first property of boost has to be found, but anywhere in the other.
    // A boost giving A is given by one with B and A, while the reverse needs B in the first.
    const auto &purpose = boost.addproperty(0);
    return boost.bufftype() == other.bufftype() &&
           std::ranges::any_of(other.addproperty(), [&](const auto &entry) {
               return entry.addpropertyid() == purpose.addpropertyid() && entry.value() == purpose.value();
           });
}

template <class Bonuses>
tutorial::BuffPropertyPB recordOf(buffType kind, const Bonuses &bonuses)
{
    tutorial::BuffPropertyPB buff;
    buff.set_bufftype(int(kind));
    // Keeps the order in which the bonuses come. From a map that is ascending, so the lowest
    // number becomes the purpose; setTitleBuff reverses it for that reason.
    for (const auto &[bonus, value] : bonuses) {
        auto &addition = *buff.add_addproperty();
        addition.set_addpropertyid(int(bonus));
        addition.set_value(value);
    }
    return buff;
}

// What the alliance or the throne gives, in place of the last.
void replace(Player &player, std::int64_t lastTime, tutorial::BuffPropertyPB buff, std::int64_t seconds)
{
    // Comes before the test of the time, so a call with 0 seconds takes the old boost away and
    // puts nothing in its place.
    player.cancel(lastTime);
    if (seconds <= 0)
        return;
    feedTroops(player);
    // The timer is started first because the entry must hold its number when it is stored;
    // boostEnded finds it by that.
    buff.mutable_timeinfo()->set_timeid(player.start({.kind = Boost, .seconds = seconds}));
    *player.state<saved::Boosts>().add_running() = buff;
    sendBuffs(player);
}

void endProtection(Player &player)
{
    constexpr int Shield = 455;
    // A copy, not a reference, so the loop stays valid even if cancelling a timer changes the
    // running list.
    const auto buffs = buffsOf(player);
    for (const auto &buff : buffs)
        if (buff.addproperty(0).addpropertyid() == Shield)
            player.cancel(buff.timeinfo().timeid());
    sendBuffs(player);
}

void boostEnded(Player &player, const Timer &timer)
{
    // Must come before the entry is erased, so that the time up to now is still reckoned with the
    // boost.
    feedTroops(player);
    eraseIf(*player.state<saved::Boosts>().mutable_running(),
            [&](const auto &buff) { return buff.timeinfo().timeid() == timer.id(); });
    sendBuffs(player);
    // Asked after the erasure, as another boost may still hide the armies. If none does, they
    // become visible.
    if (!enjoys(player, PropertyAdditionID::HiddenArmy))
        for (Army army : armiesOf(player))
            if (army.ishidden()) {
                // The loop changes a copy of the army; keep puts it back into the world. That
                // comes before the warning, which should find the army visible.
                army.set_ishidden(false);
                keep(player.world, army);
                if (army.doing() == Army::MARCHES && army.cate() == int(BattleQueue_Battle))
                    warnTarget(player.world, army);
            }
}

// The VIP level counts while its boost runs.
double boostBonus(const Player &player, int bonus)
{
    double sum = 0;
    // Counts each property of each boost, not just the first. Two boosts with 0.1 and 0.25 for the
    // same bonus give 0.35.
    for (const auto &buff : buffsOf(player))
        for (const auto &entry : buff.addproperty())
            if (entry.addpropertyid() == bonus)
                sum += entry.value();
    if (enjoys(player, PropertyAdditionID::VipActiveBuff))
        sum += valueOf(VIPLT::GetBenefits(int(player.count(VIP_LV))), bonus);
    return sum;
}

void firstBoost(Player &player, Start start)
{
    if (start != Start::Newcomer)
        startBuff(player, RichFields1D);
}
}

// Looks at all properties of a boost, wherever they stand, unlike timeOfBuff, which asks for the
// purpose alone.
bool enjoys(const Player &player, int bonus)
{
    return std::ranges::any_of(buffsOf(player), [&](const tutorial::BuffPropertyPB &buff) {
        return std::ranges::any_of(buff.addproperty(),
                                   [&](const auto &entry) { return entry.addpropertyid() == bonus; });
    });
}

void startBuff(Player &player, std::int64_t item, std::int64_t count)
{
    using Id = PropertyAdditionID;
    auto bonuses = ObjectLT::GetBuffResult(item);
    // A newcomer who raises a shield can still give up his protection.
    if (bonuses.contains(Id::WarFreeBuff) && enjoys(player, Id::NewPlayer))
        bonuses[Id::NewPlayer] = 1;
    // Several items at once lengthen one boost and don't strengthen it: two of 3600 seconds run
    // for 7200. An item without a time of its own counts as an hour.
    startBuff(player, bonuses, ObjectLT::GetNeedTime(item).value_or(3600) * count);
}

void startBuff(Player &player, const std::map<std::int64_t, double> &bonuses, std::int64_t seconds)
{
    // Without a property the boost would have no purpose, and the comparisons below read the first
    // one untested.
    if (bonuses.empty())
        return;
    tutorial::BuffPropertyPB buff = recordOf(BT_Personal, bonuses);
    feedTroops(player); // what was eaten so far is another price
    auto &running = *player.state<saved::Boosts>().mutable_running();
    // A new timer takes the place of the old one, and the entry gets its number. The old one must
    // be forgotten, or its end would come at the former time.
    const auto startAnew = [&](tutorial::BuffPropertyPB &boost, std::int64_t remaining) {
        player.forget(boost.timeinfo().timeid());
        boost.mutable_timeinfo()->set_timeid(player.start({.kind = Boost, .seconds = remaining}));
    };
    std::int64_t longest = 0; // of those that give the same
    for (auto &other : running) {
        // Read before the restart below, so that the added seconds aren't counted twice when a
        // boost matches in both directions.
        const std::int64_t remaining = player.timeInfo(other.timeinfo().timeid()).remaining();
        if (isGivenBy(buff, other))
            longest = std::max(longest, remaining);
        // A running boost whose purpose the new one also gives is lengthened, too. With 1800
        // seconds left and 3600 added, it runs for 5400.
        if (isGivenBy(other, buff))
            startAnew(other, remaining + seconds);
    }
    eraseIf(running, [&](const auto &other) {
        // The purpose alone decides, not the strength. If a boost of 0.1 with two hours left meets
        // one of 0.2 for an hour, the values differ, its time isn't carried over, and the new one
        // runs for an hour.
        const bool isReplaced = other.bufftype() == buff.bufftype() &&
                                other.addproperty(0).addpropertyid() == buff.addproperty(0).addpropertyid();
        if (isReplaced)
            player.forget(other.timeinfo().timeid());
        return isReplaced;
    });
    // Comes after the erasure, since the new boost has the same purpose and would otherwise be
    // removed itself. The longest time left among boosts that give the same is added to its own.
    startAnew(buff, longest + seconds);
    *running.Add() = buff;
    sendBuffs(player);
}

void startAllianceBuff(Player &player, IdValue bonus, std::int64_t seconds)
{
    // Looked up by bonus, so alliance boosts for different bonuses run side by side, and
    // activating one again starts its time afresh instead of adding to it.
    replace(player, timeOfBuff(player, BT_AllianceTech, bonus.id), recordOf(BT_AllianceTech, PairList{bonus}),
            seconds);
}

bool enjoysFromAlliance(const Player &player, int bonus)
{
    return timeOfBuff(player, BT_AllianceTech, bonus) != 0;
}

// Only one title boost runs at a time, whatever the title, because the last is found by the
// property that they share.
void setTitleBuff(Player &player, std::int64_t item, std::int64_t seconds)
{
    const auto bonuses = ObjectLT::GetBuffResult(item);
    // The title itself has the highest number, and comes first.
    replace(player, timeOfBuff(player, BT_World, PropertyAdditionID::ThroneWarTitleBuff),
            recordOf(BT_World, std::views::reverse(bonuses)), seconds);
}

void boostsRules(Handlers &on)
{
    on.timer(Boost, boostEnded, [](Player &player, const Timer &) { sendBuffs(player); });
    on.bonus(boostBonus);
    on.newRole(firstBoost);
    on.on(CMD_BUFF_MODULE, CTS_REQUEST_BUFF_PROPERTY_LIST, sendBuffs);
    on.on(CMD_BUFF_MODULE, CTS_DEL_FREEWAR, endProtection);
}
