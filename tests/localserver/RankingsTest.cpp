/*
 * Checks ranking lists, the hall of fame and the races for honor targets in a server world that
 * runs inside the test. A test writes figures into a player's state or lets him do deeds, moves
 * the game clock, and then asks for a list by phone, reads what the phone last heard, or looks at
 * hall and finishers directly. Residents fill the lists, so several bounds are fractions of a
 * list's length and not fixed places.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/mail.h"
#include "game/core/constants/skins.h"
#include "game/core/constants/troops.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/rules/rankings/rankingKinds.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/marches/warrior.h"
#include "localserver/player/player.pb.h"
#include "localserver/rankings/hall.h"
#include "localserver/rankings/rankings.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/MailPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/RankingListPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace
{
struct ServerRankings : ServerTest {

    // Both start and stop are included and count from 0, so 0 and 9 ask for ten rows. The place in
    // myranking counts from 1 instead, and 0 there means that the asker has none.
    tutorial::RankingListPB ranking(Phone &phone, RankingListType kind, int start, int stop, int extraID = 0)
    {
        tutorial::RankingListPB request;
        request.set_rankingtype(int(kind));
        request.set_start(start);
        request.set_stop(stop);
        request.set_extraid(extraID);
        return phone.ask(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, request);
    }
    void beatMonster(Player &player, int level)
    {
        world.transaction([&] { player.did({.kind = Deed::MonsterBeaten, .level = level}); });
    }
    static tutorial::GameDurationPB careerOf(Phone &phone)
    {
        // Nothing is asked here: it takes the latest career message that the server has sent, so a
        // deed must come before.
        return phone.last<tutorial::GameDurationPB>(CMD_GAME_TASK, STC_REQUIST_HONOR_GAME_DURATION_BACK);
    }
    static bool hasSkin(const Player &player)
    {
        return player.state<saved::Skins>().owned().contains(CityOfFame);
    }
    // Those who were here from the start, as they stand after so many days.
    std::vector<Player *> residentsAfter(int days)
    {
        settleResidents(world);
        std::vector<Player *> residents;
        for (const auto &[id, player] : world.everybody())
            if (isResident(*player)) {
                auto &career = player->state<saved::Career>();
                career.set_founded(career.founded() - days * 86400);
                // The world goes on owning the players. Whoever arrives when the day begins is
                // missing here, as the list is gathered before.
                residents.push_back(player.get());
            }
        beginDay(days);
        pass(6 * 3600);
        return residents;
    }
};
}

TEST_F(ServerRankings, ResidentsHaveFoughtForTheirKills)
{
    for (const RankedBy measure :
         {RankedBy::Attacks, RankedBy::Wins, RankedBy::CitiesDestroyed, RankedBy::Ratio})
        for (const RankingListType kind : {RL_PowerRank_PID, RL_PowerRank})
            EXPECT_GT(ranking(anna, rankingBy(measure, kind), 0, 9).rankinglist_size(), 2) << int(measure);
}

TEST_F(ServerRankings, PlayersAreRankedByTheirOwnNumbers)
{
    const auto fight = [](Player &player, int wins, int defeats) {
        battleFigures(player).set_battlewin(wins);
        battleFigures(player).set_battlelost(defeats);
    };
    // Anna has more wins but also 600 defeats, a ratio of 600 / 1200 = 0.5, while Ben's is 300 /
    // 300 = 1. So she leads by wins and he by ratio.
    fight(anna.player, 600, 600);
    fight(ben.player, 300, 0);
    EXPECT_EQ(ranking(anna, rankingBy(RankedBy::Wins, RL_PowerRank_PID), 0, 9).myranking(), 1);
    // Attacks are counted from attackwin and attacklost, which fight leaves alone, so these
    // battles earn her no place.
    EXPECT_EQ(ranking(anna, rankingBy(RankedBy::Attacks, RL_PowerRank_PID), 0, 9).myranking(), 0);

    const auto first = ranking(anna, RL_RatioRank_PID, -5, 0);
    ASSERT_EQ(first.rankinglist_size(), 1);
    EXPECT_EQ(first.rankinglist(0).id(), ben.player.id);
    EXPECT_EQ(first.rankinglist(0).score(), 1);
    EXPECT_GT(first.myranking(), 1) << "also beyond the places asked for";
}

TEST_F(ServerRankings, EachListShowsItsOwnNumberOfPlayersAndAlliances)
{
    constexpr std::int64_t Many = 1'000'000'000; // so she stands first everywhere
    foundAlliance(anna.player, {});
    anna.player.goods()[POWER] = Many;
    anna.player.goods()[KILLS] = Many + 1;
    auto &figures = battleFigures(anna.player);
    figures.set_citydestroy(Many + 2);
    // Attacks are the sum of both figures, Many + 3. The measures differ by offsets from 0 to 4,
    // so a list that read a neighbour's figure would show a wrong score.
    figures.set_attackwin(Many);
    figures.set_attacklost(3);
    figures.set_battlewin(Many + 4);
    // Power and kills aren't written here, so the alliance's lists must take these two from its
    // member's goods.
    auto &battles = *changeCommons(anna.player).mutable_battles();
    battles.set_citydestroy(Many + 2);
    battles.set_attack(Many + 3);
    battles.set_battlewin(Many + 4);
    for (const RankingListType kind : {RL_PowerRank_PID, RL_PowerRank})
        for (int measure = 0; measure < int(RankedBy::Ratio); ++measure) {
            const auto first = ranking(anna, rankingBy(RankedBy(measure), kind), 0, 0).rankinglist(0);
            EXPECT_EQ(first.id(), kind == RL_PowerRank ? allianceOf(anna.player) : anna.player.id);
            EXPECT_EQ(first.score(), double(Many + measure)) << measure;
        }
}

TEST_F(ServerRankings, AFasterNewcomerTakesPlacesPrivilegesAndSkins)
{
    const double plain = anna.player.bonus(PropertyAdditionID::TrainSpeed);
    beatMonster(anna.player, 9);
    EXPECT_EQ(careerOf(anna).score(), 600);
    EXPECT_EQ(anna.player.bonus(PropertyAdditionID::TrainSpeed), plain);
    EXPECT_FALSE(hasSkin(anna.player));
    beatMonster(anna.player, 10);
    EXPECT_NEAR(anna.player.bonus(PropertyAdditionID::TrainSpeed), plain + 0.1, 1e-9);
    EXPECT_TRUE(hasSkin(anna.player));

    // The newcomer's time runs from his own arrival. He needs 600 seconds, and takes the first
    // place from Anna though she was there before him: speed counts, not the date.
    Phone young{world, "newcomer"};
    pass(600);
    beatMonster(young.player, 10);
    EXPECT_EQ(careerOf(anna).ranking(), 2);
    EXPECT_EQ(careerOf(anna).score(), 4 * 180);
    EXPECT_FALSE(hasSkin(anna.player));
    EXPECT_TRUE(hasSkin(young.player));
    // Times are ranked as negative seconds, so that the quicker one has the higher score: 600
    // seconds give -600. The last argument names the target.
    EXPECT_NEAR(ranking(anna, RL_HonorRank, 0, 4, 1460001).rankinglist(0).score(), -600, 1);
}

TEST_F(ServerRankings, TheHallRewardsOnceAWeek)
{
    const auto rewards = [](Phone &phone) {
        // Messages are taken by value, so that reading one leaves phone.heard as it was.
        return std::ranges::count_if(phone.heard, [](CommandMessage message) {
            tutorial::MailList mails;
            return message.Cmd() == CMD_GAME_MAIL && message.Action() == STC_NOTICE_NEW_MAIL &&
                   mails.ParseFromString(std::string(message.ReadBinary())) &&
                   mails.mail(0).messagetype() == int(MAIL_HONOR_SCORE_RANK_REWARD);
        });
    };
    pass(60);
    beatMonster(anna.player, 10);
    beatMonster(ben.player, 4);
    // Any seven days hold one change of week, whichever weekday the test begins on, so one letter
    // is due.
    for (int day = 0; day < 7; ++day)
        pass(86400);
    EXPECT_EQ(rewards(anna), 1);
    EXPECT_EQ(rewards(ben), 0) << "he has too few points";
}

TEST_F(ServerRankings, ResidentsFillTheHallButAVeteransPastHoldsNoPlace)
{
    EXPECT_EQ(ranking(anna, RL_HallOfFameRank, 0, 2).rankinglist_size(), 3)
        << "also when nobody asked before";
    Phone old{world, "veteran"};
    const auto hall = ranking(old, RL_HallOfFameRank, 0, 2);
    ASSERT_EQ(hall.rankinglist_size(), 3);
    EXPECT_NE(hall.rankinglist(0).heroobject().objectid(), 0);
    EXPECT_EQ(hall.myranking(), 0);
}

// An ordinary player has this much power after so many days.
TEST_F(ServerRankings, ResidentsAreAboutAsStrongAsPlayers)
{
    settleResidents(world);
    for (const auto &[day, power] : {std::pair{14, 150'000}, {30, 240'000}, {60, 340'000}}) {
        beginDay(day);
        pass(3600);
        // Set last, so that the hour that passes can't change it. The count is that of the whole
        // list, though one row is asked for: among 100, her place must lie from 21 to 79.
        anna.player.goods()[POWER] = power;
        const auto list = ranking(anna, RL_PowerRank_PID, 0, 0);
        EXPECT_GT(list.myranking(), list.count() / 5) << day;
        EXPECT_LT(list.myranking(), list.count() * 4 / 5) << day;
    }
}

// Ben does everything when an ordinary player does (assets/tables/rankings/honors.py), Anna in half the time.
TEST_F(ServerRankings, AnOrdinaryPlayerStandsInTheMiddleOfTheHallAndAKeenOneAmongTheFirst)
{
    settleResidents(world);
    const std::pair<double, Deed> career[] = {
        {0.01, {Deed::MonsterBeaten, 0, 1, 4}}, {0.04, {Deed::MonsterBeaten, 0, 1, 7}},
        {0.5, {Deed::MonsterBeaten, 0, 1, 9}},  {0.8, {Deed::MonsterBeaten, 0, 1, 10}},
        {1.4, {Deed::MonsterBeaten, 0, 1, 11}}, {1.5, {Deed::Gathered, FOOD, 100'000}},
        {2, {Deed::Trained, Militia, 5000}},    {2.5, {Deed::Healed, Militia, 5000}},
        {5.5, {Deed::Gathered, FOOD, 400'000}}, {9, {Deed::Trained, Militia, 15'000}}};
    // Sorts the deeds of both players by day, so that the clock need only go forward.
    std::multimap<double, std::pair<Player *, Deed>> diary;
    for (const auto &[day, deed] : career) {
        diary.insert({day, {&ben.player, deed}});
        diary.insert({day / 2, {&anna.player, deed}});
    }
    for (const auto &[day, entry] : diary) {
        // Lets just the missing time pass. With the clock at 432 seconds and a deed due at 0.01
        // days, 864 seconds, another 432 go by.
        pass(day * 86400 - double(gameTime(ben.player)));
        world.transaction([&] { entry.first->did(entry.second); });
    }
    const int places = int(hallOfFame(world).size());
    EXPECT_GT(hallPlace(ben.player), places / 5);
    EXPECT_LT(hallPlace(ben.player), places * 4 / 5);
    EXPECT_LT(hallPlace(anna.player), places / 5);
}

TEST_F(ServerRankings, ResidentsHaveTheCastlesWithWhichTheyAreRanked)
{
    const std::vector<Player *> founders = residentsAfter(30); // who comes later brings his castle along
    for (const auto &[group, targets] : HonorLT::getHonorList())
        for (const HonorTarget &target : targets)
            if (target.Target.targetOtherID == Build_Cate::Build_Castle) {
                const Standings finishers = finishersOf(world, target.HonorID);
                // The count is compared with a yes or no, read as 1 or 0. So it fails for a
                // founder who has the castle but isn't listed, for one listed without it, and for
                // one listed twice.
                for (const Player *player : founders)
                    EXPECT_EQ(std::ranges::count(finishers, player->id, &Standing::id),
                              player->level(Build_Cate::Build_Castle) >= target.Target.targetNum)
                        << target.HonorID;
            }
}

TEST_F(ServerRankings, TheStrongestHeroesAreOfManyKinds)
{
    settleResidents(world);
    std::set<int> kinds;
    const auto strongest = ranking(anna, RL_HeroPowerRank, 0, 29);
    for (const auto &row : strongest.rankinglist())
        kinds.insert(row.heroobject().objectid());
    EXPECT_GT(kinds.size(), 10u);
}

TEST_F(ServerRankings, ResidentsRaceForTargetsOfEveryKind)
{
    residentsAfter(60);
    for (const auto &[group, targets] : HonorLT::getHonorList()) {
        CommandMessage request(CMD_GAME_TASK, CTS_REQUEST_HONOR_BATCH_FIRST, anna.player.id);
        request.WriteInt(group);
        world.handle(anna.player, request);
        const auto first =
            anna.last<tutorial::HonorBatchFirstPB>(CMD_GAME_TASK, STC_REQUEST_HONOR_BATCH_FIRST_BACK);
        // After sixty days at least four targets of a group must be finished, yet not all: a group
        // of ten may show 4 to 9.
        EXPECT_GE(first.honorranklist_size(), 4) << group;
        EXPECT_LT(first.honorranklist_size(), int(targets.size())) << group << ": the last is still open";
        // Finishers come with the most points first, so comparing the first two finds a tie for
        // the lead. A single finisher has nobody to tie with.
        for (const auto &target : targets)
            if (const auto finishers = finishersOf(world, target.HonorID); finishers.size() > 1)
                EXPECT_GT(finishers[0].points, finishers[1].points) << target.HonorID << ": a dead heat";
    }
}
