/*
 * Feeds invented event, bonus, newcomer and wheel data to the game and lists the named samples
 * that open pages on it. The helpers fill protobuf messages and pass them to hear with the module
 * and command they belong to. An entry puts its data steps before the step that opens the page,
 * because the page shows what the managers hold by then. Messages and pages meet on the event ids,
 * and one prize table serves the whole set.
 */
#include "game/app/gallery/Samples.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/messageParts.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/events/ActivityLT.h"
#include "game/screens/events/hub/ActivityNewYearInfoLayer.h"
#include "game/screens/events/hub/ActivityViewController.h"
#include "game/screens/events/hub/festivalCells.h"
#include "game/screens/events/newcomers/NewPlayerActivityViewController.h"
#include "game/screens/events/points/ActivityPointController.h"
#include "game/screens/events/points/ActivityRankLayer.h"
#include "game/screens/events/points/ActivityRewardLayer.h"
#include "game/screens/events/wheel/WheelController.h"
#include "game/screens/events/wheel/WheelInfoLayer.h"
#include "game/screens/events/wheel/WheelSubController.h"
#include "proto/BuildPB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/MiracleEventPB.pb.h"
#include "proto/RankingListPB.pb.h"
#include "proto/RoulettePB.pb.h"
#include "proto/globalcmd.h"
#include <vector>

namespace
{
// These ids go into the event lists, the extra ids of the rankings and the page constructors,
// which is how they find each other. eventList also derives the remaining time from them:
// 300000001 / 2000 gives 150000.
constexpr std::int64_t Challenge = 300000001, Monsters = 100000001, OfAlliance = 400000001;
// Order and length matter: eventList takes threes from the front and needs nine entries, runEvents
// picks entries 3, 1 and 2 for the rankings, and fillWheel goes round the whole table.
const PairList Prizes{{NobleGemBox, 1}, {PrincessFragment, 5}, {SpeedUp1H, 3}, {GOLD, 500},
                      {Food20K, 4},     {Wood20K, 4},          {GemBox, 2},    {HeroExp10K, 3},
                      {WarDrums1D, 1},  {WhiteBundle, 6}};

tutorial::ActivityEventListPB eventList(std::initializer_list<std::int64_t> ids, std::vector<int> tasks)
{
    tutorial::ActivityEventListPB list;
    for (const std::int64_t id : ids) {
        auto &event = *list.add_activityeventlist();
        event.set_actid(id);
        event.set_activation(id == Monsters ? 12 : 8400);
        event.set_remainingtime(fromNow(id / 2000));
        for (const int task : tasks) {
            event.add_taskgroup()->set_taskid(task);
            event.mutable_taskgroup()->rbegin()->add_targetgroup()->set_targetnum(10);
        }
        // The iterator starts afresh for each event and moves on by three, so the milestones get
        // entries 0 to 2, 3 to 5 and 6 to 8. A fourth milestone would run past the ten prizes.
        for (auto prize = Prizes.begin(); const int points : {5000, 15000, 30000}) {
            auto &milestone = *event.add_claimprizegroup();
            milestone.set_prizeid(points);
            // With an activation of 8400 the 5000 milestone counts as claimed while 15000 and
            // 30000 stay open; Monsters, with 12, has none claimed.
            milestone.set_isclaimed(points <= event.activation());
            write(*milestone.mutable_reward(), {prize, prize + 3});
            prize += 3;
        }
    }
    return list;
}

void runEvents()
{
    // The results of both calls are dropped: they are here so that the managers have been reached
    // before the first message goes out.
    activityMgr();
    rankingMgr();
    hear(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK,
         eventList({Challenge, Monsters}, {4030, 4031, 4020, 4100}));
    hear(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_EVENT_LIST_BACK, eventList({OfAlliance}, {4040, 4041}));

    auto festivals = eventList({500000001}, {5001});
    auto &boxes = *festivals.mutable_activityeventlist(0);
    // The id becomes 1 instead of 5000, but the claimed mark that eventList worked out from 5000
    // stays.
    boxes.mutable_claimprizegroup(0)->set_prizeid(1);
    boxes.set_eachintegral(3000);
    boxes.set_totalintegral(14400);
    for (const IdValue &prize : Prizes) {
        write(*boxes.add_festivalreward()->mutable_reward(), prize);
        // Ten prizes at a rate of 10 add up to 100, so a change to the length of Prizes changes
        // that sum.
        boxes.mutable_festivalreward()->rbegin()->set_rate(10);
    }
    hear(CMD_GAME_TASK, STC_TASK_GET_FESTIVAL_EVENT_LIST_BACK, festivals);

    tutorial::EventExistPB visit;
    write(*visit.mutable_reward(), {{342, 200}});
    hear(CMD_EVENT_MODULE, STC_REQUEST_COMMENT_STAR_DATA_BACK, visit);

    // Type and extra id together name a ranking, and the two rank reward samples open
    // ActivityRankLayer with these same pairs.
    for (const auto &[kind, event] : {std::pair(RL_SOLO_EVENT, Challenge), {RL_ALLIANCE_EVENT, OfAlliance}}) {
        tutorial::RankingListPB ranking;
        ranking.set_rankingtype(int(kind));
        ranking.set_extraid(event);
        for (const char *band : {"1", "2", "3", "4-10"}) {
            ranking.add_rankingrewardinfo()->set_ranking(band);
            write(*ranking.mutable_rankingrewardinfo()->rbegin()->mutable_rewardlist(),
                  {Prizes[3], Prizes[1], Prizes[2]});
        }
        hear(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, ranking);
    }
    tutorial::RankingListPB members;
    members.set_rankingtype(int(RL_AllianceMemberEvent));
    members.set_extraid(OfAlliance);
    members.add_rankinglist()->set_id(playerMgr().GetPlayerid());
    members.mutable_rankinglist(0)->set_score(1840);
    hear(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, members);
}

void giveTodaysBonus()
{
    tutorial::LimitActivityListPB bonuses;
    auto &bonus = *bonuses.add_data();
    bonus.set_id(int(Get_Hero_Change));
    bonus.set_result(1);
    bonus.add_other(Darius);
    // The period runs from 60 before now to 40000 after it, so the bonus is under way when the
    // sample opens.
    bonus.set_begintime(activityMgr().getServerTimeStr(fromNow(-60)));
    bonus.set_endtime(activityMgr().getServerTimeStr(fromNow(40000)));
    hear(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, bonuses);
}

void showHub()
{
    push(make<ActivityViewController>());
}

template <int tab>
void showNewcomerTab()
{
    tutorial::NewPlayerEventListPB list;
    // The five values go to kinds 1 to 5 in turn. kind++ stands in the range of the inner loop,
    // which is evaluated once per value, so it advances by kind and not by row.
    for (int kind = 1; const int value : {2, 160000, 9, 120, 12})
        for (const NewEventRow &row : ActivityLT::GetNewEventRewardByType(NewActivityType(kind++))) {
            auto &stage = *list.add_eventlist();
            stage.set_id(row.ID);
            stage.set_type(int(row.Type));
            stage.set_stage(row.from);
            stage.set_value(value);
            stage.set_receive(row.from == 1);
            stage.set_endtime(activityMgr().getServerTimeStr(fromNow(400000)));
        }
    hear(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT, list);
    push(make<NewPlayerActivityViewController>(tab));
}

void fillWheel()
{
    tutorial::WheelPB wheel;
    wheel.set_id(3);
    wheel.mutable_wheelcost()->set_value(50);
    for (std::size_t index = 1; index <= 9; ++index) {
        auto &reel = *wheel.add_wheellist();
        reel.set_index(int(index));
        // 4 and 9 share no factor, so the nine reels get nine different points in mixed order:
        // reel 1 has 120 + 4 * 60 = 360, reel 2 has 600 and reel 9 has 120. The costs follow from
        // that, 180 and 1440 for reel 1.
        reel.set_point(std::int64_t(120 + index * 4 % 9 * 60));
        reel.mutable_cost()->set_value(reel.point() / 2);
        reel.mutable_allcost()->set_value(reel.point() * 4);
        // Each reel starts three entries further on: reel 1 with entry 3, reel 4 with 12 % 10 = 2.
        // The remainder keeps the index inside the table.
        for (std::size_t slot = 0; slot < Prizes.size(); ++slot)
            write(*reel.add_wheelrewardlist()->mutable_reward(), Prizes[(3 * index + slot) % Prizes.size()]);
    }
    rouletteMgr();
    hear(CMD_ROULETTE_MODULE, STC_GET_WHEELS_LIST_BACK, wheel);
}
}

Samples eventsSamples()
{
    // fillWheel stands before the list and in no entry, yet events_disc dereferences the wheel
    // data, so the wheel must be filled before that sample opens.
    return {
        fillWheel,
        {
            {"events_hub", runEvents, showHub},
            {"events_hub_bonus", giveTodaysBonus, runEvents, showHub},
            {"events_boxes", runEvents, [] { push(make<ActivityNewYearInfoLayer>()); }},
            {"events_festival_info", showFestivalInfo},
            {"events_personal", runEvents,
             [] { push(make<ActivityPointController>(Solo_Player, Challenge)); }},
            {"events_alliance", runEvents,
             [] { push(make<ActivityPointController>(Solo_Alliance, OfAlliance)); }},
            {"events_milestones", runEvents, [] { push(make<ActivityRewardLayer>(Solo_Player, Challenge)); }},
            {"events_rank_rewards", runEvents,
             [] {
                 push(make<ActivityRankLayer>(Ranking{RL_SOLO_EVENT, Challenge}));
             }},
            {"events_alliance_rank_rewards", runEvents,
             [] {
                 push(make<ActivityRankLayer>(Ranking{RL_ALLIANCE_EVENT, OfAlliance}));
             }},
            {"events_newcomer_login", showNewcomerTab<0>},
            {"events_newcomer_power", showNewcomerTab<1>},
            {"events_newcomer_castle", showNewcomerTab<2>},
            {"events_newcomer_patron", showNewcomerTab<3>},
            {"events_newcomer_fame", showNewcomerTab<4>},
            {"events_reels", [] { push(make<WheelController>()); }},
            {"events_reel_prizes", [] { make<WheelInfoLayer>()->open(); }},
            {"events_disc", [] { push(make<WheelSubController>(*rouletteMgr().getSingeWheelData())); }},
        }};
}
