// The day's rewards for the members who came and the loyalty that they earned.
#include "game/core/constants/ErrDefine.h"
#include "game/model/alliance/AllianceLT.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "proto/AllianceWelfarePB.pb.h"

namespace
{
using Day = saved::Commons::Day;
using enum alliancePayType;

Day &dayOf(World &world, std::int64_t aid)
{
    Day &day = *(*world.state<saved::Commons>().mutable_byalliance())[aid].mutable_today();
    if (day.day() != world.today()) {
        day.Clear();
        day.set_day(world.today());
    }
    return day;
}

// It counts until midnight, also when he leaves.
void countAttendance(const Player &player, std::int64_t aid)
{
    Day &day = dayOf(player.world, aid);
    if (std::ranges::count(day.came(), player.id) == 0)
        day.add_came(player.id);
}

// The server's own people come every day, and do their share. However many they are, the last gift for
// loyalty waits for some twenty donations by players.
std::int64_t reachedToday(const Player &member, alliancePayType track)
{
    constexpr std::int64_t LoyaltyOfResident = 5500, MostTogether = 198'000;
    const std::int64_t aid = allianceOf(member);
    for (const Player *resident : residentsWith(member))
        countAttendance(*resident, aid);
    const Day &day = dayOf(member.world, aid);
    const auto residents = std::ranges::count_if(
        day.came(), [&](std::int64_t id) { return isResident(*member.world.find(id)); });
    return track == loginType ? day.came_size()
                              : day.loyalty() + std::min(residents * LoyaltyOfResident, MostTogether);
}

// Another alliance doesn't pay the same day again.
google::protobuf::RepeatedField<int> &claimedToday(Player &player)
{
    auto &rewards = player.state<saved::AllianceRewards>();
    if (rewards.day() != player.world.today())
        rewards.clear_claimed();
    rewards.set_day(player.world.today());
    return *rewards.mutable_claimed();
}

std::vector<AllianceReward> stepsReached(Player &member, alliancePayType track)
{
    std::vector<AllianceReward> steps = AllianceLT::GetActiveOrLogin(track);
    std::erase_if(steps, [reached = reachedToday(member, track)](const AllianceReward &step) {
        return step.LoginMemberCount > reached;
    });
    return steps;
}

template <class Track>
void addSteps(Track &into, Player &member, alliancePayType track)
{
    for (const AllianceReward &step : stepsReached(member, track)) {
        auto &entry = *into.add_reward();
        entry.set_index(step.Id);
        entry.set_isget(std::ranges::count(claimedToday(member), step.Id) > 0);
    }
}

void sendWelfare(Player &player)
{
    tutorial::AllianceWelfarePB reply;
    reply.set_isdouble(true);
    reply.mutable_loyalpb();
    if (allianceOf(player)) {
        reply.mutable_loginwelfarepb()->set_loginmembercount(int(reachedToday(player, loginType)));
        addSteps(*reply.mutable_loginwelfarepb(), player, loginType);
        reply.mutable_loyalpb()->set_loyalpoint(reachedToday(player, contributionType));
        addSteps(*reply.mutable_loyalpb(), player, contributionType);
    }
    player.send(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, reply);
}

int claim(Player &player, alliancePayType track, int index)
{
    if (!allianceOf(player))
        return Err_NotInAlliance;
    const std::vector<AllianceReward> steps = stepsReached(player, track);
    const auto step = std::ranges::find(steps, index, &AllianceReward::Id);
    if (step == steps.end())
        return Err_COND_NOT_ENOUGH;
    if (std::ranges::count(claimedToday(player), index) > 0)
        return Err_Aready_Done;
    claimedToday(player).Add(index);
    PairList reward = step->Reward;
    for (IdValue &part : reward)
        part.value *= postOf(player) == AORG_APOS_PRESIDENT ? 2 : 1;
    player.give(reward);
    return Err_None;
}

int claimStep(Player &player, const tutorial::AllianceWelfarePB &order)
{
    const auto &attendance = order.loginwelfarepb().reward(), &contribution = order.loyalpb().reward();
    if (attendance.size() + contribution.size() != 1)
        return Err_COND_NOT_ENOUGH;
    return attendance.empty() ? claim(player, contributionType, contribution[0].index())
                              : claim(player, loginType, attendance[0].index());
}

// The phone asks at its login and on the alliance's page, but not when the player leaves.
void welfareFollowsMembership(Player &player, const MembershipChange &change)
{
    if (!change.hasLeft())
        return;
    player.send(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, tutorial::AllianceWelfarePB());
    if (isResident(player) && change.what != opType_Dismiss_Alliance)
        countAttendance(player, change.aid);
}

void noteComing(Player &player, const Deed &deed)
{
    const bool isThere = deed.kind == Deed::LoggedIn || deed.kind == Deed::PlayedOn ||
                         (deed.kind == Deed::JoinedAlliance && player.toPhone);
    if (isThere && allianceOf(player))
        countAttendance(player, allianceOf(player));
    if (deed.kind == Deed::PlayedOn) // he can earn the gifts anew
        sendWelfare(player);
}
}

void countLoyaltyOfToday(Player &member, std::int64_t earned)
{
    Day &day = dayOf(member.world, allianceOf(member));
    day.set_loyalty(day.loyalty() + earned);
}

void welfareRules(Handlers &on)
{
    on.membership(welfareFollowsMembership);
    on.deeds(noteComing);
    on.on(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA, sendWelfare);
    on.order(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WRLFARE_REWARD, claimStep);
}
