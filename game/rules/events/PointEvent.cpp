#include "game/rules/events/PointEvent.h"

#include "proto/GameTask.pb.h"
#include <map>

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

    for (const auto &prize : sent.claimprizegroup())
        claimPrizeGroup.push_back({prize.prizeid(), prize.isclaimed(), countsOf(prize.reward())});
    std::ranges::stable_sort(claimPrizeGroup, {}, &Milestone::activation);

    std::multimap<int, ObjectCount> byRate;
    for (const auto &prize : sent.festivalreward())
        byRate.emplace(prize.rate(), ObjectCount(prize.reward()));
    for (const auto &[rate, prize] : byRate)
        festivalReward.push_back(prize);
}
