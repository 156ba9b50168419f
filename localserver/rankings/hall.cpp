// The hall of fame: who has how many points, and what his place brings him.
#include "localserver/rankings/hall.h"
#include "game/rules/rankings/HonorLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/heroes/heroes.h"
#include "localserver/mail/mail.h"
#include "localserver/player/player.h"
#include "localserver/rankings/rankings.pb.h"
#include "proto/GameTask.pb.h"
#include <algorithm>

namespace
{
constexpr int FirstPlace = 1; // as the skins name what earns them

const saved::HallOfFame &hallOf(const World &world)
{
    return world.state<saved::HallOfFame>();
}

// Places count from 1 and members from 0, so place 2 reads member 1. Place 0, for one without
// points, gives 0. The place must not exceed the number of members; those from hallPlace don't.
std::int64_t pointsAt(const World &world, int place)
{
    return place ? hallOf(world).members(place - 1).points() : 0;
}

// The band depends on both place and points, and may be null, which callers have to test.
const HallBand *bandOf(const Player &player)
{
    const int place = hallPlace(player);
    return HonorLT::bandEnjoyed(place, pointsAt(player.world, place));
}

double privilege(const Player &player, int bonus)
{
    const HallBand *band = bandOf(player);
    return band ? valueOf(band->buff, bonus) : 0;
}

ObjectId strongestHero(const Player &player)
{
    const std::vector<ObjectId> heroes = heroesOf(player);
    // max needs at least one element, so a player without heroes is answered before it.
    if (heroes.empty())
        return {};
    return std::ranges::max(heroes, {}, [&](ObjectId hero) { return heroPower(player, hero); });
}

void tellCareer(Player &player)
{
    tutorial::GameDurationPB career;
    career.set_duration(gameTime(player));
    career.set_ranking(hallPlace(player));
    career.set_score(pointsAt(player.world, career.ranking()));
    player.send(CMD_GAME_TASK, STC_REQUIST_HONOR_GAME_DURATION_BACK, career);
}

// Adds up each player's points over all targets. The finishers of a target are stored fastest
// first, and the place starts again at 1 for each target: who is second in one and first in
// another gets getHonorScore(2) + getHonorScore(1).
Standings countPoints(const World &world)
{
    std::map<std::int64_t, double> points;
    for (const auto &[honorID, finishers] : hallOf(world).finishers())
        for (int place = 1; const std::int64_t player : finishers.players())
            points[player] += HonorLT::getHonorScore(place++);
    Standings scores;
    for (const auto &[player, sum] : points)
        scores.push_back({player, sum});
    return ranked(world, RL_HallOfFameRank, std::move(scores));
}

void handOverSkins(World &world)
{
    const saved::HallOfFame &hall = hallOf(world);
    Player *first = hall.members().empty() ? nullptr : world.find(hall.members(0).player());
    // The first place alone is not enough, he must enjoy a band as well. The former champion is
    // looked up here because hall refers to the same state that set_champion changes below.
    Player *champion = first && bandOf(*first) ? first : nullptr, *former = world.find(hall.champion());
    // Without this the same champion would lose his skins and earn them again at each recount, and
    // a skin that he wears would come off.
    if (champion == former)
        return;
    world.state<saved::HallOfFame>().set_champion(champion ? champion->id : 0);
    if (former)
        loseSkins(*former, FirstPlace);
    if (champion)
        earnSkins(*champion, FirstPlace);
}

void sendWeeklyRewards(World &world)
{
    // Whole weeks on the world's clock: second 1,209,600 begins week 2. The number is stored
    // before the mails go out, so the runs that follow every minute find nothing to do. After a
    // gap of several weeks there is one mail, not several.
    const std::int64_t week = std::int64_t(world.now()) / (7 * ONE_DAY_SEC);
    if (week == hallOf(world).week())
        return;
    world.state<saved::HallOfFame>().set_week(week);
    for (const auto &[id, player] : world.everybody())
        if (const HallBand *band = bandOf(*player); band && !isResident(*player)) {
            tutorial::Mail mail = newMail(MAIL_HONOR_SCORE_RANK_REWARD, band->Reward);
            mail.mutable_rankinfo()->set_ranking(hallPlace(*player));
            sendMail(*player, mail);
        }
}
}

Standings hallOfFame(World &world)
{
    // Comes first, since it may recount the hall and so rebuild the members that are read below.
    residentsRace(world);
    Standings scores;
    for (const auto &member : hallOf(world).members())
        scores.push_back(
            {member.player(), double(member.points()), strongestHero(*world.find(member.player()))});
    return scores;
}

int hallPlace(const Player &player)
{
    const auto &members = hallOf(player.world).members();
    const auto own = std::ranges::find(members, player.id, &saved::HallOfFame::Member::player);
    // The distance from the beginning is 0 for the leader, hence the 1 that is added.
    return own == members.end() ? 0 : int(own - members.begin()) + 1;
}

// Builds the members anew from the finishers. Skins and careers come after that, because both read
// the places from the new members.
void recountHall(World &world)
{
    auto &hall = world.state<saved::HallOfFame>();
    hall.clear_members();
    for (const Standing &score : countPoints(world)) {
        auto &member = *hall.add_members();
        member.set_player(score.id);
        member.set_points(std::int64_t(score.points));
    }
    handOverSkins(world);
    for (const auto &[id, player] : world.everybody())
        if (player->toPhone)
            tellCareer(*player);
}

void hallRules(Handlers &on)
{
    on.on(CMD_GAME_TASK, CTS_REQUIST_HONOR_GAME_DURATION, tellCareer);
    on.bonus(privilege);
    on.every(ONE_MINUTE_SEC, sendWeeklyRewards);
}
