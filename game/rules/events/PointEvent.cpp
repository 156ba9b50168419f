/*
 * Turns the server's record of an event into sorted lists of tasks, milestones and box prizes, and
 * picks the title for a class of event.
 */
#include "game/rules/events/PointEvent.h"
#include "proto/GameTask.pb.h"
#include <algorithm>

const char *titleOf(EventClass kind)
{
    switch (kind) {
    case EventClass::RechargeRanking:
        return "activity_title_recharge";
    case EventClass::MonsterFestival:
        return "geb_activity_title";
    default:
        return "activity_title_personal";
    }
}

PointEvent::PointEvent(const tutorial::ActivityEventPB &sent)
    : actID(sent.actid()),
      activation(sent.activation()),
      time(sent.remainingtime()),
      eachIntegral(sent.eachintegral()),
      totalIntegral(sent.totalintegral())
{
    for (const auto &task : sent.taskgroup())
        taskGroup.push_back(
            {task.taskid(), task.targetgroup().empty() ? 0 : task.targetgroup(0).targetnum()});

    // The prize's id doubles as the points that it takes, hence the sorting by it.
    for (const auto &prize : sent.claimprizegroup())
        claimPrizeGroup.push_back({prize.prizeid(), prize.isclaimed(), countsOf(prize.reward())});
    std::ranges::stable_sort(claimPrizeGroup, {}, &Milestone::activation);

    double rates = 0;
    for (const auto &prize : sent.festivalreward())
        rates += prize.rate();
    // Rates that add up to more than 1 are scaled to shares: 50 and 150 become 0.25 and 0.75.
    // Smaller sums, such as 0.2 and 0.3, stay as they are.
    for (const auto &prize : sent.festivalreward())
        festivalReward.push_back({ObjectCount(prize.reward()), prize.rate() / std::max(1.0, rates)});
    std::ranges::stable_sort(festivalReward, {}, &BoxPrize::chance);
}
