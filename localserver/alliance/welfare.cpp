// The day's rewards for the members who came and the loyalty that they earned.
#include "game/core/constants/ErrDefine.h"
#include "game/rules/alliance/AllianceLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/events/endings.h"
#include "proto/AllianceWelfarePB.pb.h"
#include <algorithm>
#include <vector>

namespace
{
using Day = saved::Commons::Day;
using enum alliancePayType;

// The day turns over here, on the first access after midnight, so the alliance's day should be
// reached through this call and not directly. The reference leads into the saved state, and
// changes through it last.
Day &dayOf(World &world, std::int64_t aid)
{
    auto &alliance = (*world.state<saved::Commons>().mutable_byalliance())[aid];
    Day &day = *alliance.mutable_today();
    if (day.day() != world.today()) {
        // The swap leaves the older day's data in place of today's, which is why it must be
        // cleared before the new number is set. After days without any access, lastday holds the
        // last day in use, not necessarily yesterday; its number tells.
        alliance.mutable_lastday()->Swap(&day);
        day.Clear();
        day.set_day(world.today());
    }
    return day;
}

bool hasCome(const Day &day, const Player &player)
{
    return std::ranges::count(day.came(), player.id) > 0;
}

// It counts until midnight, also when he leaves.
void countAttendance(const Player &player, std::int64_t aid)
{
    // Counted once a day at most, so this may be called as often as needed.
    if (Day &day = dayOf(player.world, aid); !hasCome(day, player))
        day.add_came(player.id);
}

// The server's own people come every day, and do their share. However many they are, the last gift for
// loyalty waits for some twenty donations by players.
std::int64_t reachedOn(const Day &day, const World &world, alliancePayType track)
{
    // Each resident counts for 5500 points, and the cap is reached with 198000 / 5500 = 36 of
    // them. With 40 present they still add 198000 and not 220000.
    constexpr std::int64_t LoyaltyOfResident = 5500, MostTogether = 198'000;
    const auto residents =
        std::ranges::count_if(day.came(), [&](std::int64_t id) { return isResident(*world.find(id)); });
    // Attendance counts everyone who came, residents included and without a cap. The cap holds for
    // loyalty only.
    return track == loginType ? day.came_size()
                              : day.loyalty() + std::min(residents * LoyaltyOfResident, MostTogether);
}

const Day &todayOf(const Player &member)
{
    // Residents are entered before the day is handed out, since both tracks in reachedOn count
    // them through the attendance list. Without this, the first reader after midnight would see a
    // day without them.
    for (const Player *resident : residentsWith(member))
        countAttendance(*resident, allianceOf(member));
    return dayOf(member.world, allianceOf(member));
}

// Another alliance doesn't pay the same day again.
bool hasTaken(const Player &player, const Day &day, const AllianceReward &step)
{
    const auto &rewards = player.state<saved::AllianceRewards>();
    // Claims are kept for a single day, and they count only against that same day. Both tracks
    // share one list, so the steps' Ids must differ between them.
    return rewards.day() == day.day() && std::ranges::count(rewards.claimed(), step.Id) > 0;
}

// Claims are to be added through here: leftovers of an earlier day are dropped first, and then the
// list is marked as today's. The comparison must come before the new mark, or old claims would
// count for today.
google::protobuf::RepeatedField<int> &claimedToday(Player &player)
{
    auto &rewards = player.state<saved::AllianceRewards>();
    if (rewards.day() != player.world.today())
        rewards.clear_claimed();
    rewards.set_day(player.world.today());
    return *rewards.mutable_claimed();
}

std::vector<AllianceReward> stepsReached(const Day &day, const World &world, alliancePayType track)
{
    std::vector<AllianceReward> steps = AllianceLT::GetActiveOrLogin(track);
    // LoginMemberCount is the threshold on both tracks: people who came on the one, loyalty points
    // on the other. Reaching it exactly is enough.
    std::erase_if(steps, [reached = reachedOn(day, world, track)](const AllianceReward &step) {
        return step.LoginMemberCount > reached;
    });
    return steps;
}

// The leader gets double.
PairList giftFor(const Player &member, const AllianceReward &step)
{
    // A copy, so doubling doesn't touch the reward in the step. The member's post counts as it is
    // when the gift is worked out, not as it was when the step was reached.
    PairList gift = step.Reward;
    for (IdValue &part : gift)
        part.value *= postOf(member) == AORG_APOS_PRESIDENT ? 2 : 1;
    return gift;
}

// Serves both parts of the message, which are different types but both have add_reward. Only steps
// already reached are listed, taken or not.
template <class Track>
void addSteps(Track &into, const Player &member, alliancePayType track)
{
    const Day &today = todayOf(member);
    for (const AllianceReward &step : stepsReached(today, member.world, track)) {
        auto &entry = *into.add_reward();
        entry.set_index(step.Id);
        entry.set_isget(hasTaken(member, today, step));
    }
}

void sendWelfare(const Player &player)
{
    tutorial::AllianceWelfarePB reply;
    reply.set_isdouble(true);
    // Creates the loyalty part even for a player without an alliance, so it is present but empty
    // then, while the attendance part is absent.
    reply.mutable_loyalpb();
    if (allianceOf(player)) {
        reply.mutable_loginwelfarepb()->set_loginmembercount(
            int(reachedOn(todayOf(player), player.world, loginType)));
        addSteps(*reply.mutable_loginwelfarepb(), player, loginType);
        reply.mutable_loyalpb()->set_loyalpoint(reachedOn(todayOf(player), player.world, contributionType));
        addSteps(*reply.mutable_loyalpb(), player, contributionType);
    }
    player.send(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, reply);
}

int claim(Player &player, alliancePayType track, int index)
{
    if (!allianceOf(player))
        return Err_NotInAlliance;
    const Day &today = todayOf(player);
    const std::vector<AllianceReward> steps = stepsReached(today, player.world, track);
    // Only reached steps are searched, so an index that doesn't exist and one not reached yet get
    // the same error.
    const auto step = std::ranges::find(steps, index, &AllianceReward::Id);
    if (step == steps.end())
        return Err_COND_NOT_ENOUGH;
    if (hasTaken(player, today, *step))
        return Err_Aready_Done;
    claimedToday(player).Add(index);
    player.give(giftFor(player, *step));
    return Err_None;
}

// Of that day's gifts, for whoever came.
PairList untakenOf(const Player &player, const Day &day)
{
    PairList left;
    // Members who didn't come get nothing for that day, however far the others brought it.
    if (!hasCome(day, player))
        return left;
    for (const alliancePayType track : {loginType, contributionType})
        for (const AllianceReward &step : stepsReached(day, player.world, track))
            if (!hasTaken(player, day, step))
                std::ranges::copy(giftFor(player, step), std::back_inserter(left));
    return left;
}

// Pays what was left of the last finished day, once. It has to run before the player's first claim
// of the new day: claimedToday then drops the old claims, and gifts already taken would look
// untaken.
PairList closeAlliancesDay(Player &player)
{
    const std::int64_t yesterday = player.world.today() - 1,
                       closed = std::as_const(player).state<saved::AllianceRewards>().closedday();
    if (closed == yesterday)
        return {};
    // Noted even when nothing is paid, so that later calls on the same day return at once.
    player.state<saved::AllianceRewards>().set_closedday(yesterday);
    const saved::Commons::OfAlliance &alliance = commonsOf(player);
    // Whether the alliance's day has turned over yet depends on who was here first. If today is
    // day 100 and the newest entry is 100 as well, the finished day is lastday; if the newest is
    // still 99, that one is it.
    const Day &day = alliance.today().day() > yesterday ? alliance.lastday() : alliance.today();
    // An older day was dealt with at an earlier closing: with 98 closed, an entry for day 97 pays
    // nothing.
    return day.day() > closed ? untakenOf(player, day) : PairList();
}

// In another alliance he can still reach the others today.
PairList takeTodaysGiftsAlong(Player &player)
{
    const Day &today = todayOf(player);
    // Must be worked out before the steps are marked as claimed, or nothing would be left to take.
    const PairList left = untakenOf(player, today);
    // Marks each reached step, also those claimed before. An Id may then be in the list twice,
    // which changes nothing, because hasTaken only asks whether it occurs.
    if (!left.empty())
        for (const alliancePayType track : {loginType, contributionType})
            for (const AllianceReward &step : stepsReached(today, player.world, track))
                claimedToday(player).Add(step.Id);
    return left;
}

int claimStep(Player &player, const tutorial::AllianceWelfarePB &order)
{
    const auto &attendance = order.loginwelfarepb().reward(), &contribution = order.loyalpb().reward();
    // Exactly one step per order, in one of the two lists. Which list it is in decides the track.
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
    // An empty message takes the former alliance's steps off the phone's page.
    player.send(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, tutorial::AllianceWelfarePB());
    // A resident who has left is no longer found among his alliance's residents, so his day there
    // is entered now under the old alliance's number. After a dismissal there is no alliance left
    // to count for.
    if (isResident(player) && change.what != opType_Dismiss_Alliance)
        countAttendance(player, change.aid);
}

void noteComing(Player &player, const Deed &deed)
{
    // Joining counts as coming only with toPhone set, so someone who is taken in while away isn't
    // entered by it.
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
    const std::int64_t aid = allianceOf(member);
    const auto gifts = [&] { return stepsReached(todayOf(member), member.world, contributionType).size(); };
    // Taken before the points are added, as the comparison needs both states. With a step at
    // 10000, going from 9500 to 10100 raises the count and each member gets the new page; going
    // from 9000 to 9500 sends nothing.
    const std::size_t before = gifts();
    Day &day = dayOf(member.world, aid);
    day.set_loyalty(day.loyalty() + earned);
    if (gifts() > before) // for each of them
        for (Player *ally : membersOf(member.world, aid))
            sendWelfare(*ally);
}

void welfareRules(Handlers &on)
{
    on.membership(welfareFollowsMembership);
    on.deeds(noteComing);
    // The two ways in which unclaimed gifts reach a player: at the day's end, and when he leaves
    // the alliance. Both use the same heading.
    on.add(Ending{LeftOfAlliancesDay, closeAlliancesDay});
    on.add(Farewell{{LeftOfAlliancesDay, takeTodaysGiftsAlong}});
    on.on(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA, sendWelfare);
    on.order(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WRLFARE_REWARD, claimStep);
}
