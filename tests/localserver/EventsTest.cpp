/*
 * Plays the server's events through the phones of a few players: chests, daily challenges,
 * festivals, alliance contests, a newcomer's stages, wheels and changed prices. Deeds are reported
 * inside transactions, requests go through a phone's ask(), and pass() or beginDay() moves the
 * clock to where an event starts or ends. The results are read from answers, from messages a phone
 * has heard or from the saved state. Since the calendar decides what is running, the number of
 * days that pass before a deed matters.
 */
#include "localserver/events/events.h"
#include "game/core/constants/chests.h"
#include "game/core/constants/items.h"
#include "game/core/constants/mail.h"
#include "game/core/constants/rankings.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/times.h"
#include "game/core/constants/troops.h"
#include "game/core/text/TimeText.h"
#include "game/model/mail/MailItem.h"
#include "game/model/shops/ShopLT.h"
#include "game/model/shops/ShopLogic.h"
#include "game/rules/chests/DropChest.h"
#include "game/rules/events/ActivityLT.h"
#include "localserver/alliance/membership.h"
#include "localserver/chests/chests.h"
#include "localserver/events/calendar.h"
#include "localserver/events/eventTasks.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/map/map.pb.h"
#include "proto/ChestPB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/MailPB.pb.h"
#include "proto/MiracleEventPB.pb.h"
#include "proto/RankingListPB.pb.h"
#include "proto/RoulettePB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <map>
#include <ranges>
#include <set>
#include <string>
#include <vector>

namespace
{
class EventsServer : public ServerTest
{
protected:
    // A deed is reported within a transaction, and the test stops here if that doesn't go through.
    void does(Phone &who, Deed deed)
    {
        ASSERT_TRUE(world.transaction([&] { who.player.did(deed); }));
    }
    void setGold(std::int64_t gold) { anna.player.goods()[GOLD] = gold; }
    int operate(ChestsType type, int index = 0)
    {
        tutorial::ChestOperate request;
        request.set_type(int(type));
        request.set_infonum(index);
        return anna.ask(CMD_CHEST_MODULE, CTS_CHEST_OPREATE, request).err();
    }
    // Asks the server on each call, so two calls around a pass() show what the time in between has
    // changed.
    tutorial::DropChestPB slot(int index)
    {
        return anna.ask(CMD_CHEST_MODULE, CTS_REQUEST_CHEST_DATA, tutorial::ChestDataPB())
            .dropchestlist(index);
    }
    static int claimStage(Phone &newcomer, int id)
    {
        tutorial::NewPlayerEventListPB request;
        request.set_id(id);
        return newcomer.ask(CMD_EVENT_MODULE, CTS_GET_NEWPLAYER_REWARD, request).err();
    }
    // The first entry of the solo list, fetched anew each time. A copy that is kept would miss
    // later points.
    tutorial::ActivityEventPB challenge()
    {
        return anna.ask(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST, tutorial::ActivityEventListPB())
            .activityeventlist(0);
    }
};
}

TEST_F(EventsServer, PricesChestsByTheMinute)
{
    // 5400 seconds are 90 minutes at 3.5 each, which makes 315. A second less comes to 314.94 and
    // is rounded down, and 17 seconds come to 0.99 and cost nothing.
    EXPECT_EQ((DropChest{PlainChest, 5400}.instantPrice()), 315);
    EXPECT_EQ((DropChest{PlainChest, 5399}.instantPrice()), 314);
    EXPECT_EQ((DropChest{PlainChest, 17}.instantPrice()), 0);
    EXPECT_EQ((DropChest{133053, 21600}.instantPrice()), 2343);
}

TEST_F(EventsServer, GivesTwoFreeChestsADay)
{
    EXPECT_EQ(operate(ChestsType::Free), Err_None);
    EXPECT_EQ(operate(ChestsType::Free), Err_None);
    EXPECT_NE(operate(ChestsType::Free), Err_None);
    // Half a day brings back one of the two free chests, so the second try fails again.
    pass(12 * ONE_HOUR_SEC);
    EXPECT_EQ(operate(ChestsType::Free), Err_None);
    EXPECT_NE(operate(ChestsType::Free), Err_None);
}

TEST_F(EventsServer, OpensOneChestAtATimeAndLosesThoseWithoutASlot)
{
    // Five victories fill the slots 0 to 4, and the last one is locked. Its chest can be seen
    // there but not started.
    world.transaction([&] {
        for (int victory = 0; victory < 5; ++victory)
            winChest(anna.player, 7);
    });
    EXPECT_EQ(DropChest::gradeOf(slot(0).chestid()), 3);
    // Without gold the instant opening must fail with Err_Gold, and any gold found later must come
    // from the chest.
    setGold(0);
    EXPECT_NE(operate(ChestsType::GetDrop, 0), Err_None);
    EXPECT_NE(operate(ChestsType::ActiveDrop, 4), Err_None) << "it is locked";
    EXPECT_NE(operate(ChestsType::ActiveDrop, 8), Err_None);
    // From here slot 0 is being opened, which is why slot 1 is refused next.
    EXPECT_EQ(operate(ChestsType::ActiveDrop, 0), Err_None);
    EXPECT_NE(operate(ChestsType::ActiveDrop, 1), Err_None);
    EXPECT_EQ(operate(ChestsType::AtOnceOpen, 1), Err_Gold);
    EXPECT_NE(slot(4).chestid(), 0);

    // Long enough for slot 0 to be ready and for the chest in the locked slot to be gone.
    pass(12 * ONE_HOUR_SEC);
    EXPECT_EQ(slot(4).chestid(), 0);
    EXPECT_EQ(operate(ChestsType::GetDrop, 0), Err_None);
    EXPECT_GT(anna.player.count(GOLD), 0);
    EXPECT_NE(operate(ChestsType::GetDrop, 0), Err_None);
}

TEST_F(EventsServer, CountsDeedsAndKeepsTheRankingOfYesterday)
{
    beginDay(1);
    does(anna, {Deed::SpedUp, 0, 90});
    // 90 and 30 seconds make two whole minutes and two points. Rounded down one by one they would
    // give 1 and 0.
    does(anna, {Deed::SpedUp, 0, 30});
    EXPECT_EQ(challenge().activation(), 2) << "half minutes add up";
    does(anna, {Deed::Trained, Militia, 2499});
    EXPECT_TRUE(challenge().claimprizegroup(0).isclaimed());
    EXPECT_FALSE(challenge().claimprizegroup(1).isclaimed());
    does(ben, {Deed::Trained, Militia, 3000});

    // A new day begins a new contest at 0, while the old one moves to the last ranking with both
    // players in it.
    pass(ONE_DAY_SEC);
    EXPECT_EQ(challenge().activation(), 0);
    const auto last = anna.ask(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, tutorial::LastRankingListPB());
    ASSERT_EQ(last.rankinglist_size(), 2);
    EXPECT_EQ(last.rankinglist(0).id(), ben.player.id);
    EXPECT_GE(last.rankinglist(1).score(), 5000) << "and what was finished meanwhile";
}

TEST_F(EventsServer, MailsEachMilestoneOnceAndThePlaceAtTheEnd)
{
    const auto goldBy = [&](MessageType kind) {
        std::vector<std::int64_t> gold; // of each such mail
        // Takes a copy of each message, because reading moves on within it and goldBy() goes
        // through the same messages again later.
        for (CommandMessage message : anna.heard) {
            tutorial::MailList mails;
            // The command and the action are checked first, so that other messages aren't parsed
            // as mail.
            if (message.Cmd() != CMD_GAME_MAIL || message.Action() != STC_NOTICE_NEW_MAIL ||
                !mails.ParseFromString(std::string(message.ReadBinary())) ||
                mails.mail(0).messagetype() != int(kind))
                continue;
            const auto &items = mails.mail(0).item();
            const auto found = std::ranges::find(items, int(GOLD), &tutorial::SingleDataPB::key);
            // A mail without gold counts as 0, so the list also tells how many mails there were.
            gold.push_back(found == items.end() ? 0 : found->value());
        }
        return gold;
    };
    beginDay(1);
    does(anna, {Deed::Trained, Militia, 7500});
    // One more soldier after both milestones mustn't bring their mails again. The first milestone
    // holds no gold and the second 100.
    does(anna, {Deed::Trained, Militia, 1});
    EXPECT_EQ(goldBy(MAIL_SOLO_EVENT_GOAL), (std::vector<std::int64_t>{0, 100}));
    // This puts ben ahead of anna before the day ends.
    does(ben, {Deed::Trained, Militia, 20000});
    pass(ONE_DAY_SEC);
    EXPECT_EQ(goldBy(MAIL_SOLO_EVENT_RANK), std::vector<std::int64_t>{480}) << "the second place";
}

TEST_F(EventsServer, WhatAPlayerBeginsWithIsNoDeed)
{
    beginDay(6); // when power counts
    std::int64_t newcomer = 0;
    // A settled player starts with things that would score if they were taken for deeds, so his id
    // mustn't appear in any running contest.
    world.transaction([&] { newcomer = world.addPlayer("Carl", Start::Settled).id; });
    for (const auto &[id, contest] : std::as_const(world).state<saved::Events>().running())
        EXPECT_FALSE(contest.points().contains(newcomer)) << id;
}

TEST_F(EventsServer, APlaceMustBeWonAgainstTheResidents)
{
    settleResidents(world);
    beginDay(1);
    // Sorted by their end, so that the clock can go forward from one event to the next.
    std::map<std::int64_t, RunningEvent> byEnd;
    // The least deed for each kind of event: it puts anna into the ranking, but must not win her
    // one of the first five places.
    for (const auto &[kind, least] : {std::pair<EventClass, Deed>{DailyEvent, {Deed::Trained, Militia, 1}},
                                      {EventClass::MonsterFestival, {Deed::MonsterBeaten, FestivalMonster}},
                                      {EventClass::RechargeRanking, {Deed::Recharged, 123001, 500, 5}},
                                      {VipDraws, {Deed::HeroDrawn, 3}}}) {
        const RunningEvent event = *runningEvent(world, kind);
        byEnd.emplace(event.end, event);
        does(anna, least);
    }
    for (const auto &[end, event] : byEnd) {
        // Ten minutes before the end, when the contest still runs and the residents have had
        // nearly all their time.
        pass(double(end) - 600 - world.now());
        tutorial::RankingListPB request;
        request.set_rankingtype(int(RL_SOLO_EVENT));
        request.set_extraid(event.id);
        const auto ranking = anna.ask(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, request);
        EXPECT_GT(ranking.myranking(), 5) << int(event.plan.Class);
    }
}

TEST_F(EventsServer, TheResidentsPlayOnWhileTheServerSleeps)
{
    settleResidents(world);
    beginDay(1);
    does(anna, {Deed::Trained, Militia, 1});
    pass(10);
    pass(ONE_DAY_SEC);
    tutorial::LastRankingListPB request;
    request.set_actranktype(int(Solo_Type));
    const auto last = anna.ask(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, request);
    ASSERT_GT(last.rankinglist_size(), 0);
    // Anna has trained a single soldier, so a best score this high has to come from the residents.
    EXPECT_GT(last.rankinglist(0).score(), 2500);
}

TEST_F(EventsServer, AFestivalsLetterNamesItAndItsLastRankingIsItsOwn)
{
    constexpr int Caught = 7;
    pass(ONE_DAY_SEC);
    const auto festival = runningEvent(world, EventClass::MonsterFestival);
    ASSERT_TRUE(festival);
    does(anna, {Deed::MonsterBeaten, FestivalMonster, Caught});
    // Carries the clock beyond the festival's end, so the place is mailed as well as the
    // milestone.
    pass(3 * ONE_DAY_SEC);
    const auto &mails = std::as_const(anna.player).state<saved::MailBox>().mails();
    EXPECT_EQ(std::ranges::count(mails, festival->id, &tutorial::Mail::actid), 2)
        << "a milestone and a place";

    tutorial::LastRankingListPB request;
    // The event's id picks the festival's own ranking. Its score is 7, one point for each monster
    // caught.
    request.set_actid(festival->id);
    const auto last = anna.ask(CMD_RANK_MODULE, CTS_REQUEST_LAST_RANKING_LIST, request);
    ASSERT_EQ(last.rankinglist_size(), 1);
    EXPECT_EQ(last.rankinglist(0).score(), Caught);
}

TEST_F(EventsServer, LowersAPriceOnlyOnItsDay)
{
    EXPECT_EQ(todaysChange(world, Get_Buildings), 0);
    // Two days on, the buildings have their day. A change below 0 lowers the price, and the
    // academy keeps its own.
    pass(2 * ONE_DAY_SEC);
    EXPECT_LT(todaysChange(world, Get_Buildings), 0);
    EXPECT_EQ(todaysChange(world, Get_Academy), 0);
}

TEST_F(EventsServer, WritesTimesByTheClockThatItsDaysGoBy)
{
    // A zone five hours behind would write 03:00 here. The text must keep to UTC, whatever the
    // machine's zone is.
    setenv("TZ", "EST5EDT", 1);
    tzset();
    EXPECT_EQ(serverTimeText(1'800'000'000), "2027-01-15 08:00:00");
}

TEST_F(EventsServer, TellsTheTimeAfterASkippedDay)
{
    // A day and a half crosses midnight at whatever hour the test begins.
    world.skip(1.5 * ONE_DAY_SEC);
    const auto told = anna.last<tutorial::TimeInfoPB>(CMD_EVENT_MODULE, STC_REQUEST_SERVICETIME_BACK);
    EXPECT_EQ(told.begintime(), serverTimeText(world.now()))
        << "or the day's bonus lies in the phone's future";
}

TEST_F(EventsServer, ADayCountsForWhoeverPlaysPastMidnight)
{
    const auto days = [](const Phone &phone) { return phone.player.state<saved::NewPlayerEvent>().days(); };
    for (Phone *phone : {&anna, &ben})
        does(*phone, {Deed::LoggedIn});
    // Without this he is no longer connected, and the new day mustn't count for him.
    ben.player.toPhone = nullptr; // he goes to bed
    // Forgets the messages of the first day, so that the last one found below was sent after
    // midnight.
    anna.heard.clear();
    pass(ONE_DAY_SEC);
    // She hasn't logged in again. Being connected when the day changes is enough.
    EXPECT_EQ(days(anna), 2);
    EXPECT_EQ(days(ben), 1);
    const auto told = anna.last<tutorial::NewPlayerEventListPB>(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT);
    EXPECT_EQ(told.eventlist(0).value(), 2) << "her phone opens today's present";
}

TEST_F(EventsServer, PaysANewcomersStageOnceAndOnlyWhenReached)
{
    does(anna, {Deed::LoggedIn});
    // A second login on the same day adds no day, so 6000 can be claimed and 6001 is still out of
    // reach.
    does(anna, {Deed::LoggedIn});
    const std::int64_t food = anna.player.count(Food300);
    EXPECT_EQ(claimStage(anna, 6000), Err_None);
    for (const int id : {6000, 6001, 6022, 6023, 17})
        EXPECT_NE(claimStage(anna, id), Err_None) << id;
    // One payment of 20, though 6000 was claimed twice.
    EXPECT_EQ(anna.player.count(Food300), food + 20);
}

TEST_F(EventsServer, PresentsForComingEndWithTheLastOneThoughHeHasMissedDays)
{
    ben.player.toPhone = nullptr;
    pass(9 * ONE_DAY_SEC);
    Phone back(world, "ben");
    // Seconds until the presents end, by the last message this phone has heard. A claim must
    // therefore send the new end by itself.
    const auto left = [&] {
        const auto told = back.last<tutorial::NewPlayerEventListPB>(CMD_EVENT_MODULE, STC_SYN_NEWPLAYEREVENT);
        return double(convertToSecondByTimeStr(told.eventlist(0).endtime()).value()) - world.now();
    };
    does(back, {Deed::LoggedIn});
    EXPECT_GT(left(), 6 * ONE_DAY_SEC) << "one comes on each of the next days";
    // Sets the days directly, so that all presents can be claimed without waiting for them.
    back.player.state<saved::NewPlayerEvent>().set_days(7);
    for (const NewEventRow &present : ActivityLT::GetNewEventRewardByType(NewEvent_Login)) {
        // Checked before each claim: the end may move into the past after the last present and no
        // sooner.
        EXPECT_GT(left(), 0) << present.from;
        EXPECT_EQ(claimStage(back, present.ID), Err_None);
    }
    EXPECT_LT(left(), 0);
}

TEST_F(EventsServer, WhatANewcomerLeftComesInOneLetterWithoutWhatHeTook)
{
    const auto take = [&](const NewEventRow &stage) { return claimStage(anna, stage.ID); };
    // Enough power to reach the stages that are counted below.
    anna.player.change(POWER, 1'000'000'000);
    // Takes what the city stages offer, whatever the answer, so that the letter holds nothing but
    // the stages of power.
    for (const NewEventRow &stage : ActivityLT::GetNewEventRewardByType(NewEvent_City))
        take(stage);
    std::map<std::int64_t, std::int64_t> left, sent;
    const std::vector<NewEventRow> stages = ActivityLT::GetNewEventRewardByType(NewEvent_Pow);
    ASSERT_EQ(take(stages.front()), Err_None);
    // The first stage has been taken, so the rewards of the others are summed by thing, as one
    // thing may come in several stages.
    for (const NewEventRow &stage : stages | std::views::drop(1))
        for (const IdValue &part : stage.Reward)
            left[part.id] += std::int64_t(part.value);
    // The time for claiming is over by now, and the last stage is refused although it was reached.
    pass(8 * ONE_DAY_SEC);
    EXPECT_NE(take(stages.back()), Err_None) << "it has come by letter";
    pass(ONE_DAY_SEC);
    for (const tutorial::Mail &mail : std::as_const(anna.player).state<saved::MailBox>().mails())
        if (mail.title() == std::to_string(LeftByNewcomer))
            for (const auto &[thing, count] : MailItem(mail).attachments())
                sent[thing] += count;
    // Comparing whole maps also catches things that came twice or that she had taken already.
    EXPECT_EQ(sent, left);
}

TEST_F(EventsServer, DrawsEachPrizeOfAReelOnce)
{
    const auto ask = [&](int action) {
        return anna.ask(CMD_ROULETTE_MODULE, action, tutorial::SingleWheelPB());
    };
    setGold(10000);
    EXPECT_NE(ask(CTS_GET_WHEEL_REWARD).err(), Err_None) << "no reel is chosen";
    const auto reel = ask(CTS_GET_SINGLE_WHEEL);
    std::set<int> won;
    // After this draw "left" prizes remain, so taking them all may cost at most that many single
    // draws: nine after the first, nothing after the last.
    for (int left = 9; left >= 0; --left) {
        const auto draw = ask(CTS_GET_WHEEL_REWARD);
        won.insert(draw.rewardindex());
        EXPECT_LE(draw.allcost().value(), left * reel.cost().value()) << "all together cost no more";
    }
    // Ten draws give ten different numbers, so no prize came twice.
    EXPECT_EQ(won, (std::set{1, 2, 3, 4, 5, 6, 7, 8, 9, 10}));
    EXPECT_NE(ask(CTS_GET_WHEEL_REWARD).err(), Err_None);
    // Choosing the reel costs 50 and each of the ten draws the reel's price. The refused draws
    // cost nothing.
    EXPECT_EQ(anna.player.count(GOLD), 10000 - 50 - 10 * reel.cost().value());
}

TEST_F(EventsServer, EachSpinOfTheMagicWheelCountsAndEachPrizeThatIsTaken)
{
    constexpr int Spin = 4068;
    pass(6 * ONE_DAY_SEC);
    // If the day's challenge lacked this task, the points below would have nothing to do with the
    // wheel.
    ASSERT_TRUE(std::ranges::count(challenge().taskgroup(), Spin, &tutorial::EventTaskPB::taskid));
    setGold(10000);
    const std::int64_t each = ActivityLT::SoloEvent(Spin)->points, before = challenge().activation();
    anna.ask(CMD_ROULETTE_MODULE, CTS_GET_SINGLE_WHEEL, tutorial::SingleWheelPB());
    EXPECT_EQ(challenge().activation(), before + each);
    anna.ask(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_REWARD, tutorial::SingleWheelPB());
    EXPECT_EQ(challenge().activation(), before + 2 * each);
    anna.ask(CMD_ROULETTE_MODULE, CTS_GET_WHEEL_ALL_REWARD, tutorial::WheelPB());
    // Choosing a reel counts once and the draw once. Taking all the rest adds the nine prizes
    // left, which makes 11.
    EXPECT_EQ(challenge().activation(), before + 11 * each);
}

TEST_F(EventsServer, TheMagicWheelsPrizesAreWorthWhatTheirReelSays)
{
    const auto wheel = anna.ask(CMD_ROULETTE_MODULE, CTS_GET_WHEELS_LIST, tutorial::WheelPB());
    for (const auto &reel : wheel.wheellist()) {
        // The average worth of a prize in gold, at shop prices and with equal chances. A reel that
        // says 100 may come to between 90 and 110.
        double worth = 0;
        for (const auto &prize : reel.wheelrewardlist())
            worth +=
                valueOf(ShopLT::GetGoods(ShopLogic::GetShopIDByGoodID(prize.reward().key()))->Cond, GOLD) *
                double(prize.reward().value()) / reel.wheelrewardlist_size();
        EXPECT_NEAR(worth, double(reel.point()), double(reel.point()) / 10) << reel.index();
    }
}

TEST_F(EventsServer, AnAlliancesMilestonePaysEachMemberOnceWhereverHeGoes)
{
    constexpr int Points = 25000;
    const auto mails = [](Phone &phone) {
        // The message is taken by value, so counting doesn't use up what the phone has heard.
        return std::ranges::count_if(phone.heard, [](CommandMessage message) {
            tutorial::MailList mails;
            return message.Cmd() == CMD_GAME_MAIL && message.Action() == STC_NOTICE_NEW_MAIL &&
                   mails.ParseFromString(std::string(message.ReadBinary())) &&
                   mails.mail(0).messagetype() == int(MAIL_ALLIANCE_EVENT_GOAL);
        });
    };
    const auto isTicked = [](Phone &phone) {
        const auto list =
            phone.ask(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST, tutorial::ActivityEventListPB());
        return list.activityeventlist(0).claimprizegroup(0).isclaimed();
    };
    Phone carl{world, "carl"};
    std::int64_t lions = 0, bears = 0;
    world.transaction([&] {
        lions = foundAlliance(anna.player, {});
        bears = foundAlliance(ben.player, {});
    });
    does(anna, {Deed::Trained, Militia, Points});
    EXPECT_EQ(mails(anna), 1);
    // Carl joins after the milestone was reached and is still paid for it.
    world.transaction([&] { enterAlliance(carl.player, lions); });
    EXPECT_EQ(mails(carl), 1);
    EXPECT_TRUE(isTicked(carl));

    EXPECT_FALSE(isTicked(ben));
    // He takes his payment along: when the bears reach the same milestone, ben gets his mail and
    // carl no second one.
    world.transaction([&] {
        leaveAlliance(carl.player, opType_Quit, carl.player.id);
        enterAlliance(carl.player, bears);
    });
    does(ben, {Deed::Trained, Militia, Points});
    EXPECT_EQ(mails(ben), 1);
    EXPECT_EQ(mails(carl), 1);
}

TEST_F(EventsServer, AnAlliancesPrizeIsForWhoeverDidHisPart)
{
    world.transaction([&] { enterAlliance(ben.player, foundAlliance(anna.player, {})); });
    does(anna, {Deed::Trained, Militia, 2000});
    // A share of 10 beside 2000 is too small for the prize, though ben is a member to the end.
    does(ben, {Deed::Trained, Militia, 10});
    // One second past the end, so that the contest has been closed.
    pass(double(runningEvent(world, AllianceEvent)->end) - world.now() + 1);
    const auto prizes = [](const Phone &phone) {
        return std::ranges::count(std::as_const(phone.player).state<saved::MailBox>().mails(),
                                  int(MAIL_ALLIANCE_EVENT_RANK), &tutorial::Mail::messagetype);
    };
    EXPECT_EQ(prizes(anna), 1);
    EXPECT_EQ(prizes(ben), 0);
}

TEST_F(EventsServer, FestivalMonstersAlsoComeToThoseWhoComeLater)
{
    constexpr int Long = 300;
    const auto monsters = [&] {
        const auto &placed = std::as_const(world).state<saved::Land>().changes();
        return std::ranges::count(placed, FestivalMonster,
                                  [](const auto &at) { return at.second.blockid(); });
    };
    // Ben is cut off while the first monsters are placed, and his line is kept to connect him
    // again.
    const auto line = std::exchange(ben.player.toPhone, nullptr);
    // Waits in steps of ten minutes, at most 300 of them or 50 hours, so a festival that never
    // comes fails the test instead of hanging it.
    for (int waits = 0; monsters() == 0; ++waits) {
        ASSERT_LT(waits, Long);
        pass(10 * ONE_MINUTE_SEC);
    }
    const auto annas = monsters();
    pass(20);
    // Nothing is added while anna is alone, so the increase after ben's return is due to him.
    EXPECT_EQ(monsters(), annas);
    ben.player.toPhone = line;
    pass(20);
    EXPECT_GT(monsters(), annas);

    const auto found = anna.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_MONSTER, tutorial::MapDataPB());
    EXPECT_EQ(std::ranges::count(found.blockdata(), FestivalMonster, &tutorial::MapBlockRecord::blockid), 0)
        << "a tap catches them, no army";
}

TEST_F(EventsServer, KnowsWhichDeedsATaskMeans)
{
    struct Case {
        int task;
        Deed fitting, other;
    };
    // Each task has a deed that must count and one that must not. For 4084 the last value decides:
    // 4 is enough and 3 isn't.
    for (const Case &c :
         {Case{4001, {Deed::Gathered, GOLD}, {Deed::Gathered, WOOD}},
          {4011, {Deed::MonsterBeaten, Goblins, 1, 6}, {Deed::MonsterBeaten, GiantSpider, 1, 5}},
          {4019, {Deed::Trained, Caltrops}, {Deed::Trained, Militia}},
          {4020, {Deed::Trained, Militia}, {Deed::Trained, Caltrops}},
          {4024, {Deed::Trained, Militia}, {Deed::Healed, Militia}},
          {4041, {Deed::Donated, 7}, {Deed::Helped}},
          {4084, {Deed::Forged, 1, 1, 4}, {Deed::Forged, 1, 1, 3}},
          {4103, {Deed::SpedUp, int(EquipMergeProQue)}, {Deed::SpedUp, int(TechProQue)}}}) {
        EXPECT_TRUE(counts(*ActivityLT::SoloEvent(c.task), c.fitting)) << c.task;
        EXPECT_FALSE(counts(*ActivityLT::SoloEvent(c.task), c.other)) << c.task;
    }
    EXPECT_FALSE(counts(*ActivityLT::SoloEvent(4025), {Deed::Trained, Militia})) << "it wants riders";
    // The numbers from 4001 to 4114 must all have a row, without a gap.
    for (int task = 4001; task <= 4114; ++task)
        EXPECT_TRUE(ActivityLT::SoloEvent(task)) << task;
}

TEST_F(EventsServer, TheLuckyWheelPaysOnceAndMoreOnItsDay)
{
    const auto ask = [&](int action) {
        return anna.ask(CMD_ROULETTE_MODULE, action, tutorial::RoulettePB());
    };
    // Goes on to the first day on which the wheel pays more. The calendar must hold one, or this
    // loop doesn't end.
    while (todaysChange(world, Get_Lucky) == 0)
        pass(ONE_DAY_SEC);
    anna.player.goods()[CHIP_COIN] = 200;
    const auto spin = ask(CTS_BEGIN_RAND_ROULETTE);
    const auto &prize = spin.reward();
    EXPECT_NE(ask(CTS_BEGIN_RAND_ROULETTE).err(), Err_None) << "a prize waits";
    // Counted while the prize still waits. Collecting it must add the gain that the spin
    // announced, and the second attempt nothing.
    const std::int64_t owned = anna.player.count(prize.key());
    EXPECT_EQ(ask(CTS_GET_ROULETTE_REWARD).err(), Err_None);
    EXPECT_NE(ask(CTS_GET_ROULETTE_REWARD).err(), Err_None);
    EXPECT_EQ(anna.player.count(prize.key()), owned + spin.gain());

    constexpr int Spins = 400;
    double single = 0; // things that can't be halved
    // One piece of wood can't be paid in part, so the surplus has to show in the average. With a
    // change of 0.5, 400 spins should bring about 600 pieces, or 1.5 each.
    for (int spins = 0; spins < Spins; ++spins)
        single += todaysGain(world, Get_Lucky, {{WOOD, 1}}).front().value;
    EXPECT_NEAR(single / Spins, 1 + todaysChange(world, Get_Lucky), 0.1);
}
