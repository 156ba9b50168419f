/*
 * Ranks the players and alliances of point events, shows those rankings and mails the prizes when
 * an event ends. placesIn turns the saved sums into ordered places, which both the replies and the
 * prizes are built on. closeEndedEvents takes each finished contest out of the running ones, and
 * close pays it and keeps it as the last of its class. fillEventRanking reads the running contests
 * and fillLastEventRanking the kept ones.
 */
#include "localserver/events/standings.h"
#include "game/core/constants/rankings.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "localserver/alliance/membership.h"
#include "localserver/events/calendar.h"
#include "localserver/events/events.pb.h"
#include "localserver/mail/mail.h"
#include "localserver/rankings/rows.h"
#include "proto/RankingListPB.pb.h"
#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace
{
// One prize for the ranks From to To of a class of event, both ends included.
struct Band {
    EventClass Class{};
    int From = 0, To = 0;
    PairList Reward;

    void read(TableReader &cell) { cell("Class", Class)("From", From).once()("To", To)("Reward", Reward); }
};
const Lookup<std::vector<Band>> bands([] { return readTable<Band>("L_EventRankReward"); });

Standings placesIn(const World &world, const saved::Contest &contest, RankingListType kind)
{
    const auto &points = kind == RL_ALLIANCE_EVENT ? contest.alliances() : contest.points();
    Standings places;
    // A protobuf map has no fixed order. The copy sorts by id, so ranked is handed the same order
    // each time, whatever it does with equal sums.
    for (const auto &[id, sum] : std::map(points.begin(), points.end()))
        places.push_back({id, double(sum)});
    return ranked(world, kind, std::move(places));
}

void addBands(tutorial::RankingListPB &list, EventClass kind)
{
    for (const Band &band : *bands) {
        if (band.Class != kind)
            continue;
        auto &shown = *list.add_rankingrewardinfo();
        // Ranks 4 to 10 show as "4-10", a band of a single rank just as "1".
        shown.set_ranking(std::to_string(band.From) +
                          (band.To > band.From ? "-" + std::to_string(band.To) : ""));
        write(*shown.mutable_rewardlist(), band.Reward);
    }
}

MessageType rankMail(EventClass kind)
{
    return kind == AllianceEvent                 ? MAIL_ALLIANCE_EVENT_RANK
           : kind == VipDraws                    ? MAIL_VIPHERO_BUY_EVENT_RANK
           : kind == EventClass::RechargeRanking ? MAIL_RECHARGE_EVENT_RANK
                                                 : MAIL_SOLO_EVENT_RANK;
}

// Whose former run is asked for. A kind alone names the event that comes every day or week.
EventClass lastClass(const tutorial::LastRankingListPB &asked)
{
    // An event's id goes before the kind of ranking, which counts only when the id is 0. A kind
    // not listed falls back to the daily event.
    if (asked.actid())
        return eventClassOf(asked.actid());
    switch (LastRankType(asked.actranktype())) {
    case Alliance_Type:
        return AllianceEvent;
    case Hero_Type:
        return VipDraws;
    case Recharge_Type:
        return EventClass::RechargeRanking;
    default:
        return DailyEvent;
    }
}

// An alliance's prize is for those whose own points reach the first goal.
std::vector<Player *> winnersOf(World &world, std::int64_t place, const saved::Contest &contest,
                                const EventPlan &plan)
{
    // Elsewhere the place is a player's id. close uses the result without a check, so that player
    // must be in the world.
    if (plan.Class != AllianceEvent)
        return {world.find(place)};
    std::vector<Player *> winners = membersOf(world, place);
    std::erase_if(winners, [&](const Player *member) {
        // True when the member's points lie below the lowest goal. With goals at 100 and 500, 99
        // points drop him and 100 keep him. A plan without goals drops everybody.
        return plan.rewards.upper_bound(valueIn(contest.points(), member->id)) == plan.rewards.begin();
    });
    return winners;
}

// Pays the places from the top and then saves the contest as the last of its class, replacing the
// one before. That happens even if nobody was paid, and it is what fillLastEventRanking shows.
void close(World &world, std::int64_t id, const saved::Contest &contest, const EventPlan &plan)
{
    const EventClass kind = plan.Class;
    for (int rank = 0; const Standing &place :
                       placesIn(world, contest, kind == AllianceEvent ? RL_ALLIANCE_EVENT : RL_SOLO_EVENT)) {
        ++rank;
        const auto band = std::ranges::find_if(*bands, [&](const Band &each) {
            return each.Class == kind && each.From <= rank && rank <= each.To;
        });
        // The first rank without a band ends the payments, so a class's bands must follow on from
        // rank 1 without a gap.
        if (band == bands->end())
            break;
        tutorial::Mail mail = newMail(rankMail(kind), band->Reward);
        mail.set_actid(id);
        mail.mutable_rankinfo()->set_ranking(rank);
        // Residents hold their ranks but get no mail, so a player behind two of them is still
        // mailed as third.
        for (Player *winner : winnersOf(world, place.id, contest, plan))
            if (!isResident(*winner))
                sendMail(*winner, mail);
    }
    (*world.state<saved::Events>().mutable_last())[int(kind)] = contest;
}
}

void fillEventRanking(const Player &asker, tutorial::RankingListPB &list)
{
    const auto type = RankingListType(list.rankingtype());
    const World &world = asker.world;
    const auto ofAlliance = runningEvent(world, AllianceEvent);
    // A solo ranking names its event in the request. The other kinds mean the running alliance
    // event, with 0 when there is none.
    const std::int64_t id = type == RL_SOLO_EVENT ? list.extraid() : ofAlliance ? ofAlliance->id : 0;
    for (const RunningEvent &event : runningEvents(world))
        if (event.id == id)
            addBands(list, event.plan.Class);

    const auto &running = world.state<saved::Events>().running();
    // The prizes were added above, so an event in which nobody has scored yet still shows them,
    // only without places.
    if (!running.contains(id))
        return;
    Standings places = placesIn(world, running.at(id), type);
    // This kind was ranked by the players' own points, and here it is cut down to the asker's
    // alliance.
    if (type == RL_AllianceMemberEvent)
        std::erase_if(places, [&](const Standing &place) {
            return allianceOf(*world.find(place.id)) != allianceOf(asker);
        });
    fillRanking(list, asker, places);
}

void fillLastEventRanking(const Player &asker, tutorial::LastRankingListPB &list)
{
    constexpr int Shown = 100;
    const World &world = asker.world;
    const EventClass wanted = lastClass(list);
    const auto &last = world.state<saved::Events>().last();
    // Until an event of this class has been closed there is nothing to show, and the list stays as
    // it came.
    if (!last.contains(int(wanted)))
        return;
    const RankingListType kind = wanted == AllianceEvent ? RL_ALLIANCE_EVENT : RL_SOLO_EVENT;
    for (int rank = 0; const Standing &place : placesIn(world, last.at(int(wanted)), kind))
        if (++rank <= Shown)
            *list.add_rankinglist() = rankingRow(asker, kind, place, rank);
}

void closeEndedEvents(World &world)
{
    // Collected as copies first, because the loop below erases from the saved map and each contest
    // is still needed after that.
    std::map<std::int64_t, saved::Contest> ended;
    for (const auto &[id, contest] : std::as_const(world).state<saved::Events>().running())
        if (double(contest.end()) <= world.now())
            ended[id] = contest;
    for (const auto &[id, contest] : ended) {
        // Erased before the prizes are mailed, so a later run doesn't find it and pay again. A
        // contest whose plan is no longer known is dropped without prizes.
        world.state<saved::Events>().mutable_running()->erase(id);
        if (const EventPlan *plan = findPlan(contest.plan()))
            close(world, id, contest, *plan);
    }
}
