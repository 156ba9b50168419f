// The honour targets. A player's time for one runs from the founding of his city to the deed that finishes
// it.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/Lookup.h"
#include "game/rules/rankings/HonorLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/pace.h"
#include "localserver/rankings/hall.h"
#include "localserver/rankings/rankings.pb.h"
#include "localserver/tasks/targets.h"
#include "proto/GameTask.pb.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace
{
// As tasks count it.
TaskTarget countable(TaskTarget target)
{
    constexpr int MonsterOfLevel = 105;
    // Turns a target such as {FINISH_COUNT, 105, 7, 20} into {KILL_MONSTER, 0, 7, 20}; any other
    // passes unchanged.
    if (target.targetClass == TaskClass::FINISH_COUNT && target.targetID == MonsterOfLevel)
        return {TaskClass::KILL_MONSTER, 0, target.targetOtherID, target.targetNum};
    return target;
}

// The same targets in two shapes: by honour id for looking one up and testing it, and as a plain
// list for count, which books a deed on the tally.
struct Races {
    std::map<int, TaskTarget> byHonor;
    std::vector<TaskTarget> targets;

    Races()
    {
        for (const auto &[group, rows] : HonorLT::getHonorList())
            for (const HonorTarget &row : rows)
                targets.push_back(byHonor[row.HonorID] = countable(row.Target));
    }
};
const Lookup<Races> races;

const saved::Career &careerOf(const Player &player)
{
    return player.state<saved::Career>();
}

// Only looks. The caller has to enter what it gets in finished, or the same targets are reported
// again the next time.
std::vector<int> newlyReached(const Player &player)
{
    const saved::Career &career = careerOf(player);
    std::vector<int> reached;
    for (const auto &[honorID, target] : races->byHonor)
        if (!career.finished().contains(honorID) &&
            progressOf(player, target, career.tally()) >= target.targetNum)
            reached.push_back(honorID);
    return reached;
}

// Of two who were equally fast, the earlier one leads.
void finish(Player &player, int honorID, std::int64_t seconds)
{
    (*player.state<saved::Career>().mutable_finished())[honorID] = seconds;
    World &world = player.world;
    auto &finishers = *(*world.state<saved::HallOfFame>().mutable_finishers())[honorID].mutable_players();
    // Who finishes a target again, as a resident may with a new time, keeps his single entry and
    // only moves to another place.
    if (std::ranges::count(finishers, player.id) == 0)
        finishers.Add(player.id);
    // Reads each finisher's time with at(), so the new one has to be stored before, as it is
    // above. Being stable, the sort puts a newcomer behind those with the same time: 300 and 500,
    // joined by another 300, become old 300, new 300, 500.
    std::ranges::stable_sort(
        finishers, {}, [&](std::int64_t id) { return careerOf(*world.find(id)).finished().at(honorID); });
}

// Who begins in the middle of the game brings finished targets along, but has not raced for them.
void found(Player &player, Start start)
{
    // The founding is put back by this many days, so a settled player begins with a game time of
    // four days and a new one with none.
    const int days = start == Start::Veteran ? 90 : start == Start::Settled ? 4 : 0;
    auto &career = player.state<saved::Career>();
    career.set_founded(player.world.now() - days * ONE_DAY_SEC);
    // Needs the founding date set above, from which gameTime counts. The targets go into his own
    // career only and not into the hall's finishers, so they bring no place and no points, and
    // hear won't report them later.
    for (const int honorID : newlyReached(player))
        (*career.mutable_finished())[honorID] = gameTime(player);
}

void hear(Player &player, const Deed &deed)
{
    if (!careerOf(player).has_founded()) { // he is still being equipped, or older than the hall
        // The first login of somebody without a founding date gives him one; other deeds before
        // that are dropped, and this one isn't counted either.
        if (deed.kind == Deed::LoggedIn)
            found(player, Start::Settled);
        return;
    }
    // Residents get their times from residentsRace, not from deeds.
    if (isResident(player))
        return;
    // The tally has to be brought up to date before newlyReached reads it.
    count(*player.state<saved::Career>().mutable_tally(), races->targets, deed);
    const std::vector<int> reached = newlyReached(player);
    for (const int honorID : reached)
        finish(player, honorID, gameTime(player));
    // One recount after all finishes, as it goes through the whole hall and tells everybody who
    // plays.
    if (!reached.empty())
        recountHall(player.world);
}

// After how many days of an ordinary player's life a resident finishes it. Everybody is quick at a few things
// and slow at many; but castles stand where all can see them.
double daysFor(const Player &resident, const HonorTarget &target)
{
    constexpr double Quickest = 0.05, Slowest = 2.5;
    const double bent = bentFor(resident, target.HonorID);
    const bool isCastle = target.Target.targetOtherID == Build_Cate::Build_Castle;
    // The root leans towards the slow end: a bent of 0 gives 0.05, one of 0.25 gives 0.05 + 0.5 *
    // 2.45 = 1.275, and 1 gives 2.5. A target of 10 days then takes 12.75 days at 0.25, but a
    // castle keeps its 10.
    return target.Days * (isCastle ? 1 : std::lerp(Quickest, Slowest, std::sqrt(bent)));
}

// 0 for one who isn't among the finishers, such as a player who brought the target along when he
// began.
int placeIn(const World &world, int honorID, std::int64_t player)
{
    const Standings finishers = finishersOf(world, honorID);
    const auto own = std::ranges::find(finishers, player, &Standing::id);
    return own == finishers.end() ? 0 : int(own - finishers.begin()) + 1;
}

void finishesRequest(Player &player, CommandMessage &request)
{
    tutorial::HonorTargetFinishListPB reply;
    reply.set_playerid(request.ReadInt());
    const Player *whose = player.world.find(reply.playerid());
    if (!whose)
        return player.answer(CMD_GAME_TASK, STC_REQUEST_HONOR_TARGET_FINISH_BACK, reply, Err_Person);
    const auto &finished = careerOf(*whose).finished();
    // Copied into an ordered map, because a protobuf map has no fixed order; the list then goes
    // out by rising honour id.
    for (const auto &[honorID, seconds] : std::map(finished.begin(), finished.end())) {
        auto &entry = *reply.add_honortargetfinishlist();
        entry.set_honorid(honorID);
        entry.set_ranking(placeIn(player.world, honorID, whose->id));
        // Negated as in finishersOf, so that more is better everywhere: an hour is -3600.
        entry.set_score(-seconds);
    }
    player.answer(CMD_GAME_TASK, STC_REQUEST_HONOR_TARGET_FINISH_BACK, reply, Err_None);
}

void firstsRequest(Player &player, CommandMessage &request)
{
    tutorial::HonorBatchFirstPB reply;
    reply.set_type(int(request.ReadInt()));
    const auto group = HonorLT::getHonorList().find(reply.type());
    if (group == HonorLT::getHonorList().end())
        return player.answer(CMD_GAME_TASK, STC_REQUEST_HONOR_BATCH_FIRST_BACK, reply, Err_Local_Data);
    // A target that nobody has finished is left out of the reply, so the list can be shorter than
    // the group.
    for (const HonorTarget &target : group->second)
        if (const Standings finishers = finishersOf(player.world, target.HonorID); !finishers.empty()) {
            auto &first = *reply.add_honorranklist();
            first.set_honorid(target.HonorID);
            first.set_name(player.world.find(finishers.front().id)->name());
            first.set_score(std::int64_t(finishers.front().points));
        }
    player.answer(CMD_GAME_TASK, STC_REQUEST_HONOR_BATCH_FIRST_BACK, reply, Err_None);
}

void progressRequest(Player &player, const tutorial::TaskProcessPB &request)
{
    tutorial::TaskProcessPB reply;
    // The task id in the request is taken as an honour id; one without a race is answered with an
    // error.
    if (const auto race = races->byHonor.find(request.task().taskid()); race != races->byHonor.end())
        *reply.mutable_task() = taskRecord(race->first, 0, race->second,
                                           progressOf(player, race->second, careerOf(player).tally()));
    else
        reply.set_error(Err_Local_Data);
    player.send(CMD_GAME_TASK, STC_REQUEST_TASK_PROCESS_BACK, reply);
}

void makeFamous(Player &player)
{
    constexpr int Records = 8;
    if (isResident(player))
        return;
    // Finishes up to eight targets that he hasn't yet, the first in one hour, the second in two
    // and so on. Those already finished are passed over and don't use up a record.
    for (int done = 0; const auto &[honorID, target] : races->byHonor)
        if (done < Records && !careerOf(player).finished().contains(honorID))
            finish(player, honorID, ++done * ONE_HOUR_SEC);
    recountHall(player.world);
}
}

Standings finishersOf(const World &world, int honorID)
{
    const auto &all = world.state<saved::HallOfFame>().finishers();
    Standings scores;
    // A target without finishers has no entry, and at() needs one; the result is then empty. The
    // stored order is already fastest first, so nothing is sorted here.
    if (all.contains(honorID))
        for (const std::int64_t id : all.at(honorID).players())
            scores.push_back({id, -double(careerOf(*world.find(id)).finished().at(honorID))});
    return scores;
}

// Relies on found having set the founding date.
std::int64_t gameTime(const Player &player)
{
    return std::int64_t(player.world.now() - careerOf(player).founded());
}

// Who comes later has not raced for what he brings along either.
void residentsRace(World &world)
{
    constexpr int BeforeHeCame = 3; // of the four days for which a resident's city stands when he comes
    bool isNews = false;
    for (const auto &[id, player] : world.everybody())
        if (isResident(*player))
            for (const auto &[group, targets] : HonorLT::getHonorList())
                for (const HonorTarget &target : targets) {
                    const double days = daysFor(*player, target), pace = paceOf(*player);
                    // daysLived and days are measured in an ordinary player's days, and dividing
                    // by the pace gives real ones. With 30 lived, a target of 20 and a pace of 2,
                    // he finished (30 - 20) / 2 = 5 days ago, after 20 / 2 = 10 days.
                    const double ago = (daysLived(*player) - days) / pace;
                    const auto seconds = std::int64_t(days / pace * ONE_DAY_SEC);
                    // Skips what isn't due yet, what fell before he came, and what is already
                    // entered with the same time. With a city 10 days old, anything more than 10 -
                    // 3 = 7 days ago is left out. A time that has changed is entered anew.
                    if (ago < 0 || ago > double(gameTime(*player)) / ONE_DAY_SEC - BeforeHeCame ||
                        valueIn(careerOf(*player).finished(), target.HonorID) == seconds)
                        continue;
                    finish(*player, target.HonorID, seconds);
                    isNews = true;
                }
    // Recounts only on news, and once for all residents together.
    if (isNews)
        recountHall(world);
}

void honorRules(Handlers &on)
{
    on.newRole(found);
    on.deeds(hear);
    // Keeps the race going while nobody looks; hallOfFame also runs it whenever the list is asked
    // for.
    on.every(6 * ONE_HOUR_SEC, residentsRace);
    on.on(CMD_GAME_TASK, CTS_REQUEST_HONOR_TARGET_FINISH, finishesRequest);
    on.on(CMD_GAME_TASK, CTS_REQUEST_HONOR_BATCH_FIRST, firstsRequest);
    on.on(CMD_GAME_TASK, CTS_REQUEST_TASK_PROCESS, progressRequest);
    on.trouble("famous", makeFamous);
}
