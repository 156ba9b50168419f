/*
 * Turns what players do into points in the running events and pays for the points. A deed enters
 * at hearDeed, earn converts it by the event's tasks, and score books the points and mails the
 * milestones reached. The server's own people skip that path: residentsCompete lifts them on a
 * timer to a sum worked out from the time gone. All sums live in saved::Events under the event's
 * id, read through contestOf and written through changeContest. In a box festival points are also
 * spent, by openBox or, once it is over, by closeFestival.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/events/ActivityLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/pace.h"
#include "localserver/events/calendar.h"
#include "localserver/events/endings.h"
#include "localserver/events/eventTasks.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/mail/mail.h"
#include "localserver/rankings/rankings.pb.h"
#include "proto/GameTask.pb.h"
#include <algorithm>
#include <cmath>
#include <vector>

namespace
{
// The price of one box: 250 unspent points buy two and leave 50.
constexpr std::int64_t PointsABox = 100;

struct BoxPrize {
    int rate = 0; // its share of the luck
    IdValue reward;

    void read(TableReader &cell) { cell("rate", rate)("reward", reward); }
};
const Lookup<std::vector<BoxPrize>> boxes([] { return readTable<BoxPrize>("L_FestivalBox"); });

std::int64_t at(const google::protobuf::Map<std::int64_t, std::int64_t> &points, std::int64_t whose)
{
    return valueIn(points, whose);
}

// Before the first change to an event there is no saved contest. The shared empty one stands in
// for it, so that merely looking adds no entry to the world.
const saved::Contest &contestOf(const World &world, const RunningEvent &event)
{
    const auto &running = world.state<saved::Events>().running();
    const auto found = running.find(event.id);
    return found == running.end() ? saved::Contest::default_instance() : found->second;
}

// Creates the contest at its first change. Plan and end are saved with it because closeFestival
// and closeEndedEvents work from the saved contest alone, without a RunningEvent.
saved::Contest &changeContest(World &world, const RunningEvent &event)
{
    saved::Contest &contest = (*world.state<saved::Events>().mutable_running())[event.id];
    contest.set_plan(event.plan.activityID);
    contest.set_end(event.end);
    return contest;
}

// His own, or his alliance's.
std::int64_t pointsOf(const Player &player, const RunningEvent &event)
{
    // Points spent on boxes are kept in a sum of their own and subtracted here: 300 earned and 100
    // spent leave 200, while the 300 still stand for the ranking. An alliance's sum has nothing
    // subtracted.
    const saved::Contest &contest = contestOf(player.world, event);
    return event.plan.Class == AllianceEvent
               ? at(contest.alliances(), allianceOf(player))
               : at(contest.points(), player.id) - at(contest.spent(), player.id);
}

// The highest milestone that has paid him.
std::int64_t paidTo(const Player &player, const RunningEvent &event)
{
    return at(contestOf(player.world, event).paid(), player.id);
}

// Describes one event as this player sees it. A milestone is identified by the points it needs, so
// prizeid is also the threshold.
tutorial::ActivityEventPB recordOf(const Player &player, const RunningEvent &event)
{
    tutorial::ActivityEventPB record;
    record.set_actid(event.id);
    record.set_activation(pointsOf(player, event));
    record.set_remainingtime(event.end - std::int64_t(player.world.now()));
    for (const int id : event.plan.EventList) {
        auto &task = *record.add_taskgroup();
        task.set_taskid(id);
        task.add_targetgroup()->set_targetnum(ActivityLT::SoloEvent(id)->count);
    }
    for (const auto &[points, reward] : event.plan.rewards) {
        auto &milestone = *record.add_claimprizegroup();
        milestone.set_prizeid(points);
        // One number per player is enough, as milestones are paid in rising order: paid up to 500,
        // those at 200 and 500 are claimed and the one at 1000 is not.
        milestone.set_isclaimed(points <= paidTo(player, event));
        write(*milestone.mutable_reward(), reward);
    }
    return record;
}

// Alliance events and box festivals are left out, since each of them has its own message below.
void tellOwnEvents(Player &player)
{
    tutorial::ActivityEventListPB list;
    for (const RunningEvent &event : runningEvents(player.world))
        if (event.plan.Class != AllianceEvent && event.plan.Class != BoxFestival)
            *list.add_activityeventlist() = recordOf(player, event);
    player.send(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, list);
}

void tellAllianceEvents(Player &player)
{
    tutorial::ActivityEventListPB list;
    // Without a running event or an alliance the list goes out empty, which still replaces what
    // the phone was told before.
    if (const auto event = runningEvent(player.world, AllianceEvent); event && allianceOf(player))
        *list.add_activityeventlist() = recordOf(player, *event);
    player.send(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_EVENT_LIST_BACK, list);
}

void tellFestival(Player &player)
{
    tutorial::ActivityEventListPB list;
    if (const auto event = runningEvent(player.world, BoxFestival)) {
        auto &record = *list.add_activityeventlist() = recordOf(player, *event);
        record.set_eachintegral(PointsABox);
        // The total counts spent points too, unlike the activation set by recordOf, which is what
        // remains for boxes.
        record.set_totalintegral(at(contestOf(player.world, *event).points(), player.id));
        // Read from the first of the plan's tasks, so a festival's plan must name at least one.
        record.add_claimprizegroup()->set_prizeid(ActivityLT::SoloEvent(event->plan.EventList.at(0))->points);
        for (const BoxPrize &prize : *boxes) {
            auto &shown = *record.add_festivalreward();
            shown.set_rate(prize.rate);
            write(*shown.mutable_reward(), prize.reward);
        }
    }
    player.send(CMD_GAME_TASK, STC_TASK_GET_FESTIVAL_EVENT_LIST_BACK, list);
}

int openBox(Player &player, tutorial::FestivalEventOpenBoxPB &order)
{
    const auto event = runningEvent(player.world, BoxFestival);
    // The id is compared as well, so an order meant for an earlier festival can't spend points in
    // the present one.
    if (!event || event->id != order.actid())
        return Err_Activity;
    if (pointsOf(player, *event) < PointsABox)
        return Err_Too_Few_Points;
    (*changeContest(player.world, *event).mutable_spent())[player.id] += PointsABox;
    // Read after the spending, so it is what remains: 250 before the box becomes 150.
    order.set_integral(pointsOf(player, *event));
    player.give({player.world.pick(*boxes, &BoxPrize::rate).reward});
    return Err_None;
}

// The boxes that he could have opened are opened for him.
PairList closeFestival(Player &player)
{
    PairList prizes;
    // Looks at the saved contests, because a festival that is over has to be found by its saved
    // end. It must therefore run before closeEndedEvents erases the contest.
    for (const auto &[id, contest] : std::as_const(player.world).state<saved::Events>().running()) {
        const EventPlan *plan = findPlan(contest.plan());
        if (double(contest.end()) > player.world.now() || !plan || plan->Class != BoxFestival)
            continue;
        const RunningEvent festival{id, contest.end(), *plan};
        // Whole boxes only: 250 points open two, and 99 open none. The points are booked as spent
        // before the draws, so a second call finds too few left and opens nothing. The booking
        // changes an entry that already exists, so the map being walked gets no new one.
        const std::int64_t count = pointsOf(player, festival) / PointsABox;
        if (count > 0)
            (*changeContest(player.world, festival).mutable_spent())[player.id] += count * PointsABox;
        // Each box is a draw of its own, so the same prize can come up repeatedly.
        for (std::int64_t box = 0; box < count; ++box)
            prizes.push_back(player.world.pick(*boxes, &BoxPrize::rate).reward);
    }
    return prizes;
}

// What falls short of a point is kept for the next deed.
std::int64_t earn(Player &player, const RunningEvent &event, const Deed &deed)
{
    std::int64_t points = 0;
    for (const int id : event.plan.EventList) {
        // The row is used without a check, so each id in a plan's EventList must exist in the solo
        // event table.
        const SoloEventRow &task = *ActivityLT::SoloEvent(id);
        if (!counts(task, deed))
            continue;
        auto &counted =
            (*(*changeContest(player.world, event).mutable_counted())[player.id].mutable_bytask())[id];
        // The give-back counts the dollars of a purchase, not its gold.
        counted += event.plan.Class == EventClass::RechargeGiveBack ? deed.level : deed.amount;
        // Whole multiples are paid first and the rest is carried. With a count of 10 worth 5
        // points, 7 carried and a deed of 25 make 32: three times 5 is 15 points, and 2 stay for
        // later. The count must not be zero.
        points += counted / task.count * task.points;
        counted %= task.count;
    }
    return points;
}

// Other kinds of event, the box festival among them, fall through to the solo mail.
MessageType milestoneMail(EventClass kind)
{
    return kind == AllianceEvent                  ? MAIL_ALLIANCE_EVENT_GOAL
           : kind == EventClass::RechargeRanking  ? MAIL_RECHARGE_EVENT_GOAL
           : kind == EventClass::RechargeGiveBack ? MAIL_MONTH_RECHARGE_EVENT_GOAL
                                                  : MAIL_SOLO_EVENT_GOAL;
}

// Once an event, whatever alliance he reaches it with.
void payMilestones(Player &player, const RunningEvent &event)
{
    if (isResident(player))
        return;
    // In an alliance event this is the alliance's sum, yet the paid mark below belongs to the
    // player. Moving to another alliance therefore pays him only for milestones above those he has
    // already had.
    const std::int64_t reached = pointsOf(player, event);
    // The rewards are ordered by points, and each payment raises the mark that the next comparison
    // reads. Reaching 1200 after being paid to 500 pays the milestone at 1000, but not 200, 500 or
    // 2000.
    for (const auto &[milestone, reward] : event.plan.rewards)
        if (milestone <= reached && milestone > paidTo(player, event)) {
            (*changeContest(player.world, event).mutable_paid())[player.id] = milestone;
            // The mark was raised just before, so the milestone already counts as paid when the
            // mail goes out.
            tutorial::Mail mail = newMail(milestoneMail(event.plan.Class), reward);
            mail.set_actid(event.id);
            sendMail(player, mail);
        }
}

// In an alliance event the points are booked twice, for the alliance and for the player himself.
// His own sum decides whether he shares in the rank prize, and it orders the ranking among
// members. The alliance's share stays with it if he leaves later. For such an event the player
// must be in an alliance.
void count(const Player &player, const RunningEvent &event, std::int64_t points)
{
    saved::Contest &contest = changeContest(player.world, event);
    (*contest.mutable_points())[player.id] += points;
    if (event.plan.Class == AllianceEvent)
        (*contest.mutable_alliances())[allianceOf(player)] += points;
}

// What its members have earned together is news for each of them.
void payAlliance(const World &world, std::int64_t aid, const RunningEvent &event)
{
    for (Player *member : membersOf(world, aid)) {
        payMilestones(*member, event);
        // The milestones are paid to members without a phone connected too; only the message needs
        // one.
        if (member->toPhone)
            tellAllianceEvents(*member);
    }
}

// Booking comes first, since the milestones are judged by the new sum. A milestone of an alliance
// event may fall due for every member at once, not just for the one who did the deed.
void score(Player &player, const RunningEvent &event, std::int64_t points)
{
    count(player, event, points);
    if (event.plan.Class == AllianceEvent)
        payAlliance(player.world, allianceOf(player), event);
    else
        payMilestones(player, event);
}

void hearDeed(Player &player, const Deed &deed)
{
    if (isResident(player)) // they compete in their own way
        return;
    if (!std::as_const(player).state<saved::Career>().has_founded()) // what he begins with is no deed
        return;
    // Several solo events may count the same deed, and their one list is sent once after the loop.
    // Alliance events don't set this, because payAlliance has already told the members, and a
    // festival has a message of its own.
    bool news = false;
    for (const RunningEvent &event : runningEvents(player.world)) {
        if (event.plan.Class == AllianceEvent && !allianceOf(player))
            continue;
        // Zero points may still have moved a task's carried count; that is saved by earn, but
        // there is nothing to announce.
        if (const std::int64_t points = earn(player, event, deed)) {
            score(player, event, points);
            if (event.plan.Class == BoxFestival)
                tellFestival(player);
            else
                news |= event.plan.Class != AllianceEvent;
        }
    }
    // A festival's monster is counted by the phone itself.
    if (news && deed.subject != FestivalMonster)
        tellOwnEvents(player);
}
}

namespace
{
// How much of himself one of the server's own people gives to an event. Gold and VIP draws are for a few of
// them only, and the larger an alliance is, the less each member does for it.
double effortFor(const Player &resident, const RunningEvent &event)
{
    // In the two kinds checked below a bent under 0.6 gives nothing. BusyAllies is the alliance
    // size up to which everybody gives full effort.
    constexpr double Spenders = 0.4, BusyAllies = 10;
    const EventClass kind = event.plan.Class;
    const double bent = bentFor(resident, event.id);
    if ((kind == VipDraws || kind == EventClass::RechargeRanking) && bent < 1 - Spenders)
        return 0;
    // A bent of 0.5 gives about 0.69 and one of 0.95 about 3. The bent must stay below 1, where
    // the logarithm has no finite value.
    const double effort = -std::log(1 - bent); // 1 on average, and for some several times as much
    if (kind != AllianceEvent)
        return effort;
    const auto allies = double(membersOf(resident.world, allianceOf(resident)).size());
    // With 40 members each gives 10 / 40, a quarter of his effort, so beyond ten members size
    // alone adds little to an alliance's sum. No members means no effort, and no division by zero.
    return allies ? effort * std::min(1.0, BusyAllies / allies) : 0;
}

std::int64_t pointsOfResident(const Player &resident, const RunningEvent &event)
{
    const double left = double(event.end) - resident.world.now(),
                 gone = 1 - left / double(event.plan.Days * ONE_DAY_SEC);
    return std::int64_t(double(event.plan.Usual) * paceOf(resident) * effortFor(resident, event) * gone);
}

// Books the difference between what a resident should have and what he has, so a late or repeated
// run neither loses points nor doubles them. If the target falls, say because his alliance has
// grown, the difference is negative and he keeps what he has.
void residentsCompete(World &world)
{
    for (const RunningEvent &event : runningEvents(world)) {
        for (const auto &[id, player] : world.everybody())
            if (event.plan.Usual && isResident(*player))
                if (const std::int64_t missing =
                        pointsOfResident(*player, event) - at(contestOf(world, event).points(), id);
                    missing > 0)
                    count(*player, event, missing);
        // Paid after all residents are counted, once per alliance. Their points can carry an
        // alliance over a milestone, and its players are mailed for it though they did nothing
        // just then.
        if (event.plan.Class == AllianceEvent)
            for (const auto &[aid, alliance] : std::as_const(world).state<saved::Alliances>().byid())
                payAlliance(world, aid, event);
    }
}
}

void tellEvents(Player &player)
{
    tellOwnEvents(player);
    tellAllianceEvents(player);
    tellFestival(player);
}

void pointEventRules(Handlers &on)
{
    on.on(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST, tellOwnEvents);
    on.on(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST, tellAllianceEvents);
    on.on(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_LIST, tellFestival);
    on.order(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_REWARD, openBox);
    on.add(Ending{LeftInFestival, closeFestival});
    on.deeds(hearDeed);
    on.every(5 * ONE_MINUTE_SEC, residentsCompete);
    // A newcomer may join an alliance that has already passed milestones he was never paid for, so
    // they are paid on the spot. The list is sent in either case; for someone who has left it goes
    // out empty.
    on.membership([](Player &player, const MembershipChange &) {
        if (const auto event = runningEvent(player.world, AllianceEvent); event && allianceOf(player))
            payMilestones(player, *event);
        tellAllianceEvents(player);
    });
}
