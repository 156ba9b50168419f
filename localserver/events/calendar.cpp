/*
 * Works out from a table of recurring plans which events run at a given time. The calendar is read
 * once and joined with the milestones of a second table; runningEvents then derives each round
 * from the kingdom's day alone, so no start or end of a round has to be saved. Days are counted in
 * full 24 hours from the moment of founding, not from midnight.
 */
#include "localserver/events/calendar.h"
#include "engine/base/find.h"
#include "game/core/constants/times.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/events/ActivityLT.h"
#include "localserver/events/events.pb.h"
#include "localserver/heroes/draws.h"

namespace
{
struct Calendar {
    std::vector<EventPlan> plans = readTable<EventPlan>("L_Solo_Activity");

    Calendar()
    {
        // The plans are already read here, as members are initialised before the constructor's
        // body, so each milestone can be hung on its plan.
        for (TableReader cell("L_ActivationReward"); cell.next();) {
            int id = 0;
            std::int64_t points = 0;
            PairList reward;
            cell("ID", id).positive("Activation", points).once()("RewardList", reward);
            const auto plan = std::ranges::find(plans, id, &EventPlan::activityID);
            if (plan == plans.end())
                cell.mistake("ID: there is no event " + std::to_string(id));
            plan->rewards[points] = reward;
        }
        for (const EventPlan &plan : plans) // its points would be for nothing
            if (plan.rewards.empty() && (plan.Class == DailyEvent || plan.Class == AllianceEvent))
                throw TableError("L_ActivationReward.csv: the event " + std::to_string(plan.activityID) +
                                 " has no milestones");
    }
};
const Lookup<Calendar> calendar;
}

void EventPlan::read(TableReader &cell)
{
    cell("activityID", activityID).once()("Class", Class)("FirstDay", FirstDay)("Days", Days)("Every", Every);
    cell("EventList", EventList)("Usual", Usual);
    // Days equal to Every is allowed: such an event follows on itself without a pause.
    if (Days < 1 || Every < Days)
        cell.mistake("Days: must lie between 1 and Every");
    if (EventList.empty() || !std::ranges::all_of(EventList, ActivityLT::SoloEvent))
        cell.mistake("EventList: names an unknown task");
}

const EventPlan *findPlan(int activityID)
{
    return findBy(calendar->plans, activityID, &EventPlan::activityID);
}

std::int64_t beginOfDay(const World &world, std::int64_t day)
{
    return world.state<saved::Events>().founded() + day * ONE_DAY_SEC;
}

std::int64_t kingdomDay(const World &world)
{
    // A clock that stands before the founding still gives day 0.
    return std::max<std::int64_t>(0, std::int64_t(world.now()) - beginOfDay(world, 0)) / ONE_DAY_SEC;
}

std::vector<RunningEvent> runningEvents(const World &world)
{
    std::vector<RunningEvent> events;
    const std::int64_t today = kingdomDay(world);
    for (const EventPlan &plan : calendar->plans) {
        // The draws keep a timetable of their own, so the days of their plan aren't used here.
        if (plan.Class == VipDraws) {
            const VipDrawEvent draws = vipDrawEvent(world);
            events.push_back({draws.id, std::int64_t(world.now()) + draws.remaining, plan});
            continue;
        }
        // The day on which the current round began. With FirstDay 2, Every 7 and Days 3, day 11
        // gives 11 - 9 % 7 = 9; that round covers days 9 to 11 and ends as day 12 begins. The day
        // goes into the id, so each round of a class has another one.
        const std::int64_t begun = today - (today - plan.FirstDay) % plan.Every;
        // The first test is needed: in the same example day 0 gives a beginning of 2, and 0 < 5
        // would let the event run too early.
        if (today >= plan.FirstDay && today < begun + plan.Days)
            events.push_back(
                {int(plan.Class) * EventIDsPerClass + begun, beginOfDay(world, begun + plan.Days), plan});
    }
    return events;
}

std::optional<RunningEvent> runningEvent(const World &world, EventClass wanted)
{
    // If two plans of one class run at once, the one that stands first in the table wins.
    for (const RunningEvent &event : runningEvents(world))
        if (event.plan.Class == wanted)
            return event;
    return {};
}
