/*
 * Keeps two runs of daily gifts in one saved LoginSeries: a bonus that the player claims by an
 * order, and VIP points that come by themselves. A saved date is compared with the world's today,
 * so that neither pays twice in a day. Logging in or playing on first counts the VIP day and then
 * gives the points, which depend on that count. The bonus run moves on only at a check-in.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/shops/VIPLT.h"
#include "game/samples/shopMessages.h"
#include "localserver/Handlers.h"
#include "localserver/boosts/boosts.h"
#include "localserver/shops/shops.h"
#include "localserver/shops/shops.pb.h"
#include "proto/DailyPB.pb.h"
#include <algorithm>

namespace
{
// The day after its last gift, it begins again.
tutorial::DailyLoginInfoPB bonusOf(const Player &player)
{
    const auto &bonus = player.state<saved::LoginSeries>().bonus();
    const bool checked = bonus.lastday() == player.world.today();
    // With a longest day of 7, a player who took day 7 sees it as checked until the day ends, and
    // on the next day sees 0, unchecked. The saved count stays 7 until checkIn.
    const bool isThrough = !checked && bonus.days() >= VIPLT::GetVIPLoginMaxDay(DailyLogin_Bonus);
    return loginSeries(DailyLogin_Bonus, isThrough ? 0 : bonus.days(), checked);
}

void seriesRequest(Player &player)
{
    tutorial::DailyPB reply;
    *reply.add_dailylogininfolist() =
        loginSeries(DailyLogin_VIP, player.state<saved::LoginSeries>().vip().days(), true);
    *reply.add_dailylogininfolist() = bonusOf(player);
    player.send(CMD_GAME_INIT, STC_REQUEST_DAILY_LOGIN_INFO_BACK, reply);
}

int checkIn(Player &player, tutorial::DailyLoginInfoPB &order)
{
    const tutorial::DailyLoginInfoPB before = bonusOf(player);
    if (order.id() != int(DailyLogin_Bonus) || before.checked())
        return Err_Aready_Done;
    auto &bonus = *player.state<saved::LoginSeries>().mutable_bonus();
    // Counts on from what bonusOf shows, not from the saved days, so a run that is through goes
    // from 0 to 1 and not from 7 to 8. The reward below reads the new number.
    bonus.set_days(before.days() + 1);
    bonus.set_lastday(player.world.today());
    player.give(VIPLT::GetVIPReward(bonus.days(), DailyLogin_Bonus), int(SystemCate::DailyReward));
    order = bonusOf(player);
    return Err_None;
}

// The more the longer he has missed no day.
void givePoints(Player &player)
{
    auto &series = player.state<saved::LoginSeries>();
    // Kept apart from the VIP run's lastday: a day may be counted while the buff is not active,
    // and an item used later that day must still bring the points.
    if (series.vippointson() == player.world.today())
        return;
    series.set_vippointson(player.world.today());
    // Only the reward is capped, not the run: with a longest day of 7, day 12 pays as day 7.
    const int day = std::min(series.vip().days(), VIPLT::GetVIPLoginMaxDay(DailyLogin_VIP));
    player.give(VIPLT::GetVIPReward(day, DailyLogin_VIP), int(SystemCate::DailyReward));
}

void countDay(Player &player)
{
    auto &vip = *player.state<saved::LoginSeries>().mutable_vip();
    const std::int64_t today = player.world.today();
    if (vip.lastday() == today)
        return;
    // Last seen on day 99 with 4 days, he has 5 on day 100. Last seen on day 98, he begins at 1
    // again.
    vip.set_days(vip.lastday() == today - 1 ? vip.days() + 1 : 1);
    vip.set_lastday(today);
    seriesRequest(player);
}

// An active VIP gets points each day: when he comes, when a new day finds him playing, or once he activates
// it.
void hearVipsDeed(Player &player, const Deed &deed)
{
    const bool isThere = deed.kind == Deed::LoggedIn || deed.kind == Deed::PlayedOn;
    if (isThere)
        countDay(player);
    if ((isThere || deed.kind == Deed::ItemUsed) && enjoys(player, PropertyAdditionID::VipActiveBuff))
        givePoints(player);
}

// Who has played for a while has had today's gift.
void firstLogins(Player &player, Start start)
{
    if (start == Start::Newcomer)
        return;
    auto &bonus = *player.state<saved::LoginSeries>().mutable_bonus();
    bonus.set_days(start == Start::Veteran ? 5 : 2);
    // Today counts as checked, so the next check-in is tomorrow's, for day 6 or day 3 if the run
    // is that long.
    bonus.set_lastday(player.world.today());
}
}

void dailyLoginRules(Handlers &on)
{
    on.newRole(firstLogins);
    on.deeds(hearVipsDeed);
    on.on(CMD_GAME_INIT, CTS_REQUEST_DAILY_LOGIN_INFO, seriesRequest);
    on.order(CMD_GAME_INIT, CTS_DAILY_LOGIN_CHECK_IN, checkIn);
}
