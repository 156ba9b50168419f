/*
 * Runs the event that each new player has for himself from the making of his role. Deeds move the
 * saved counts of days and recharges, while power, castle level and hall place are read live
 * whenever progress is asked for. Rewards leave in three ways: claim gives a stage on request,
 * closeNewcomersEvent hands over what was reached but not taken, and rewardPlaces mails those for
 * the hall. The saved list of received stages is shared by the first two, so that neither gives a
 * stage again.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/rules/events/ActivityLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/events/endings.h"
#include "localserver/events/events.h"
#include "localserver/events/events.pb.h"
#include "localserver/mail/mail.h"
#include "localserver/rankings/hall.h"
#include "proto/MiracleEventPB.pb.h"
#include <algorithm>
#include <vector>

namespace
{
// Counted from the second of enrolment, not from midnight.
constexpr std::int64_t Lasts = 7 * ONE_DAY_SEC;

const saved::NewPlayerEvent &eventOf(const Player &player)
{
    return player.state<saved::NewPlayerEvent>();
}

std::int64_t progress(const Player &player, NewActivityType kind)
{
    switch (kind) {
    case NewEvent_Login:
        return eventOf(player).days();
    case NewEvent_Pow:
        return player.count(POWER);
    case NewEvent_City:
        return player.level(Build_Cate::Build_Castle);
    case NewEvent_Money:
        return eventOf(player).recharged();
    default:
        // A place is better the smaller it is, so it can't be held against a row's value as the
        // other counts are; claim turns that kind away for this reason.
        return hallPlace(player);
    }
}

bool isReceived(const Player &player, int stage)
{
    return std::ranges::count(eventOf(player).received(), stage) > 0;
}

// The presents for coming wait for good: they end no sooner than he can have taken them all.
std::int64_t endOf(const Player &player, NewActivityType kind)
{
    const std::int64_t end = eventOf(player).end();
    if (kind != NewEvent_Login)
        return end;
    const std::vector<NewEventRow> presents = ActivityLT::GetNewEventRewardByType(kind);
    // This also holds for an empty list, so the call of back() below has at least one present.
    if (std::ranges::all_of(presents, [&](const NewEventRow &one) { return isReceived(player, one.ID); }))
        return end;
    // The last row must be the one that asks for the most days. If it asks for 7, he has come on 4
    // and today is day 100, then 3 days are missing: 101, 102 and 103. The end is the beginning of
    // day 104, hence the 1 that is added.
    const std::int64_t daysToCome = std::max<std::int64_t>(0, presents.back().Value - eventOf(player).days());
    return std::max(end, (player.world.today() + 1 + daysToCome) * ONE_DAY_SEC);
}

tutorial::NewPlayerEventListPB stagesOf(const Player &player)
{
    tutorial::NewPlayerEventListPB list;
    // One record for every row of every kind; the rows of a kind share their progress and end and
    // differ in what they ask for.
    for (const auto kind :
         {NewEvent_Login, NewEvent_Pow, NewEvent_City, NewEvent_Money, NewEvent_Achievement})
        for (const NewEventRow &row : ActivityLT::GetNewEventRewardByType(kind)) {
            auto &stage = *list.add_eventlist();
            stage.set_id(row.ID);
            stage.set_type(int(kind));
            stage.set_stage(row.from);
            stage.set_value(progress(player, kind));
            stage.set_endtime(serverTimeText(double(endOf(player, kind))));
            stage.set_receive(isReceived(player, row.ID));
        }
    return list;
}

void tellStages(const Player &player)
{
    player.send(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT, stagesOf(player));
}

// The presents for coming wait for good, the others one day longer than the event.
bool isOver(const Player &player, NewActivityType kind)
{
    // In the extra day recharges no longer count, but power and castle level are still read live,
    // so a stage can even then be reached.
    return kind != NewEvent_Login && player.world.now() >= double(eventOf(player).end() + ONE_DAY_SEC);
}

// Checks in turn that the stage exists, is still open to him and is reached, and changes nothing
// unless all holds. Stages for the hall are refused, since rewardPlace sends those by letter.
int claim(Player &player, int id)
{
    const NewEventRow *row = ActivityLT::newEventStage(id);
    if (!row || row->Type == NewEvent_Achievement)
        return Err_Local_Data;
    if (isReceived(player, id))
        return Err_Aready_Done;
    if (isOver(player, row->Type))
        return Err_Activity;
    if (progress(player, row->Type) < row->Value)
        return Err_Stage_Not_Reached;
    player.state<saved::NewPlayerEvent>().add_received(id);
    player.give(row->Reward);
    return Err_None;
}

PairList closeNewcomersEvent(Player &player)
{
    PairList left;
    // Goes on just once per player. Someone who was never enrolled has no end, and without that
    // test his event would look long over. Asking for NewEvent_Pow answers for all three kinds
    // below, as isOver sets only the login kind apart.
    if (eventOf(player).isclosed() || !eventOf(player).has_end() || !isOver(player, NewEvent_Pow))
        return left;
    player.state<saved::NewPlayerEvent>().set_isclosed(true);
    for (const auto kind : {NewEvent_Pow, NewEvent_City, NewEvent_Money})
        for (const NewEventRow &row : ActivityLT::GetNewEventRewardByType(kind))
            if (!isReceived(player, row.ID) && progress(player, kind) >= row.Value) {
                // Marked as received, so that the list shows it as taken and a later claim is
                // refused.
                player.state<saved::NewPlayerEvent>().add_received(row.ID);
                left.insert(left.end(), row.Reward.begin(), row.Reward.end());
            }
    tellStages(player);
    return left;
}

// The phone takes the answer for a list, too, so the list itself comes after it.
void claimRequest(Player &player, const tutorial::NewPlayerEventListPB &request)
{
    player.answer(CMD_EVENT_MODULE, STC_GET_NEWPLAYER_REWARD_BACK, request, claim(player, request.id()));
    tellStages(player);
}

// Counts a day once, however often he logs in, and the days needn't follow each other. Someone who
// stays connected past midnight is counted through Deed::PlayedOn.
void countDay(Player &player)
{
    const std::int64_t today = player.world.today();
    if (eventOf(player).lastday() == today)
        return;
    auto &event = player.state<saved::NewPlayerEvent>();
    event.set_lastday(today);
    event.set_days(event.days() + 1);
    tellStages(player);
}

void hearNewcomersDeed(Player &player, const Deed &deed)
{
    // Stands before the test of the end, because the presents for coming can still be earned after
    // the event.
    if (deed.kind == Deed::LoggedIn || deed.kind == Deed::PlayedOn)
        return countDay(player);
    if (player.world.now() >= double(eventOf(player).end()))
        return;
    // For a recharge the deed's level carries the sum to add.
    if (deed.kind == Deed::Recharged)
        player.state<saved::NewPlayerEvent>().set_recharged(eventOf(player).recharged() + deed.level);
    if (deed.kind == Deed::Recharged || deed.kind == Deed::PowerGained || deed.kind == Deed::Built)
        tellStages(player);
}

void rewardPlace(Player &player)
{
    // Set before the bands are searched, so a player whose place lies in none of them isn't looked
    // at again every minute.
    player.state<saved::NewPlayerEvent>().set_isranked(true);
    const std::int64_t place = hallPlace(player);
    for (const NewEventRow &band : ActivityLT::GetNewEventRewardByType(NewEvent_Achievement))
        if (band.from <= place && place <= band.to) {
            tutorial::Mail mail = newMail(MAIL_NEW_EVENT_FAME_REWARD, band.Reward);
            mail.mutable_rankinfo()->set_ranking(int(place));
            sendMail(player, mail);
        }
}

void rewardPlaces(World &world)
{
    for (const auto &[id, player] : world.everybody()) {
        const auto &event = eventOf(*player);
        // The place is taken at the first look after his own end, not at one moment for all, since
        // every player's event ends by his own enrolment.
        if (event.has_end() && !event.isranked() && double(event.end()) <= world.now() &&
            !isResident(*player))
            rewardPlace(*player);
    }
}

void enrol(Player &player, Start)
{
    player.state<saved::NewPlayerEvent>().set_end(std::int64_t(player.world.now()) + Lasts);
}
}

void newPlayerRules(Handlers &on)
{
    on.on(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_DATA, stagesOf);
    on.on(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_REWARD, claimRequest);
    on.newRole(enrol);
    on.deeds(hearNewcomersDeed);
    on.every(ONE_MINUTE_SEC, rewardPlaces);
    // As an Ending it is asked by closeWhatIsOver and also when he leaves an alliance; until the
    // event is over it gives back nothing.
    on.add(Ending{LeftByNewcomer, closeNewcomersEvent});
}
