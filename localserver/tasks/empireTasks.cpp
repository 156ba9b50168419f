// The empire's tasks and the achievements. Both come in series, of which one step is open at a time; what
// the player has done before it opened counts.
#include "game/core/constants/ErrDefine.h"
#include "game/core/tables/Lookup.h"
#include "game/rules/tasks/AchievementLT.h"
#include "localserver/Handlers.h"
#include "localserver/player/player.h"
#include "localserver/tasks/targets.h"
#include "localserver/tasks/tasks.h"
#include "localserver/tasks/tasks.pb.h"
#include "proto/GameTask.pb.h"
#include <algorithm>
#include <map>
#include <vector>

namespace
{
struct Step {
    int id = 0, taskType = 0;
    TaskTarget target;
    PairList prize;
    int medal = 0;
};
using Series = std::vector<Step>;

// Step 610003 belongs to series 6100. The last two digits are the place in it, so a series has
// room for 99 steps counted from 1.
constexpr int seriesOf(int id)
{
    return id / 100;
}

struct AllSeries {
    std::map<int, Series> byNumber;
    std::vector<TaskTarget> targets;

    AllSeries()
    {
        for (const auto &[id, row] : TaskLT::Task())
            add({id, 0, row.Target, row.prize.goods});
        for (const auto &[id, row] : AchievementLT::Achievement())
            add({id, TaskType::Achievement, row.ReachedCond, row.Reward.goods, int(row.UnlockMedal.id)});
    }
    void add(const Step &step)
    {
        // The steps stand as the tables yield them, and their ids must rise within a series, or
        // openStep and hasClaimed go wrong.
        byNumber[seriesOf(step.id)].push_back(step);
        targets.push_back(step.target);
    }
};
const Lookup<AllSeries> all;

// Nothing once the series is through.
const Step *openStep(const Player &player, const Series &series)
{
    // A search by halves, which works because the claimed steps all stand before the others: with
    // 610002 claimed, 610003 is the first that is not.
    const auto open =
        std::ranges::partition_point(series, [&](const Step &step) { return hasClaimed(player, step.id); });
    return open == series.end() ? nullptr : &*open;
}

// What was reached once stays reached, also when a building is torn down.
std::int64_t progressOf(const Player &player, const Step &step)
{
    const auto &tasks = player.state<saved::Tasks>();
    // Holds only for what tell has noted. A progress of 5 out of 5 stays at 5, but one of 4 out of
    // 5 may still fall.
    if (valueIn(tasks.told(), step.id) >= step.target.targetNum)
        return step.target.targetNum;
    return progressOf(player, step.target, tasks.tally());
}

bool isReached(const Player &player, const Step &step)
{
    return progressOf(player, step) >= step.target.targetNum;
}

void tell(Player &player, const Step &step, tutorial::GroupTaskPB &message)
{
    // Noted as well as sent: hear compares with this number to find what the phone doesn't know
    // yet.
    const std::int64_t progress = progressOf(player, step);
    (*player.state<saved::Tasks>().mutable_told())[step.id] = progress;
    *message.add_taskgroup() = taskRecord(step.id, step.taskType, step.target, progress);
}

// One id for each series is enough, since hasClaimed takes every smaller one as claimed too. The
// note of what was told goes, as the step is no longer open.
void markClaimed(Player &player, const Step &step)
{
    auto &tasks = player.state<saved::Tasks>();
    (*tasks.mutable_claimed())[seriesOf(step.id)] = step.id;
    tasks.mutable_told()->erase(step.id);
}

tutorial::GroupTaskPB openTasks(Player &player)
{
    tutorial::GroupTaskPB reply;
    for (const auto &[number, series] : all->byNumber) {
        if (const Step *step = openStep(player, series)) {
            // A series that is through has no open step. An achievement then still shows its last
            // step, full and claimed, while a series of the empire's tasks drops out of the list.
            tell(player, *step, reply);
        } else if (const Step &last = series.back(); last.taskType == TaskType::Achievement) {
            auto &entry = *reply.add_taskgroup() =
                taskRecord(last.id, last.taskType, last.target, last.target.targetNum);
            entry.set_status(int(EmpireTaskStates::ClaimQuest));
        }
    }
    return reply;
}

int claim(Player &player, int id, tutorial::GroupTaskPB &reply)
{
    const Series *series = findIn(all->byNumber, seriesOf(id));
    if (!series)
        return Err_ITEM_NULL;
    if (hasClaimed(player, id))
        return Err_Aready_Done;
    const Step *step = openStep(player, *series);
    // Only the open step can be claimed, so none is skipped, even if a later one is reached
    // already.
    if (!step || step->id != id || !isReached(player, *step))
        return Err_COND_NOT_ENOUGH;
    // The step points into the tables and not into the saved state, so it stays good after this.
    // Below, openStep finds the next one because this one is marked.
    markClaimed(player, *step);
    player.give(step->prize, int(TaskSys));
    if (step->medal) {
        tellMedal(player, step->medal);
        // A medal of 40 and an achievement level of 3 give 42.
        earnSkins(player, step->medal - 1 + achievementLevel(id)); // a medal's id is that of its first level
    }
    if (const Step *next = openStep(player, *series))
        tell(player, *next, reply);
    return Err_None;
}

tutorial::GroupTaskPB claimRequest(Player &player, const tutorial::TaskPB &request)
{
    tutorial::GroupTaskPB reply;
    reply.set_taskid(request.taskid());
    reply.set_error(claim(player, request.taskid(), reply));
    return reply;
}

void hear(Player &player, const Deed &deed)
{
    auto &tasks = player.state<saved::Tasks>();
    // Counts for the targets of all steps, open or not, and also before a phone has asked for the
    // list.
    count(*tasks.mutable_tally(), all->targets, deed);
    if (tasks.told().empty()) // no phone has ever asked
        return;
    tutorial::GroupTaskPB notice;
    for (const auto &[number, series] : all->byNumber) {
        const Step *step = openStep(player, series);
        // Only a step that the phone has heard of is sent, and only if its number has changed.
        // tell then notes the new number, so the same one isn't sent twice.
        const std::int64_t *told = step ? findIn(tasks.told(), step->id) : nullptr;
        if (told && *told != progressOf(player, *step))
            tell(player, *step, notice);
    }
    if (notice.taskgroup_size())
        player.send(CMD_GAME_TASK, STC_SYN_CLIENT_TASK_PROCESS, notice);
}

// Who begins in the middle of the game has had the rewards so far, but for the latest of his castle and of
// each achievement.
void pastRewards(Player &player, Start start)
{
    constexpr int CastleSeries = 6100;
    if (start == Start::Newcomer)
        return;
    for (const auto &[number, series] : all->byNumber) {
        // The first step not reached. Marking the one before it claims all the earlier ones as
        // well.
        auto past = std::ranges::find_if(series, [&](const Step &step) { return !isReached(player, step); });
        // With steps 1 to 4 reached, this goes back to step 4, so 3 is marked and 4 is left to
        // claim. In other series 4 is marked. With only step 1 reached it goes back to the
        // beginning, and nothing is marked.
        if (past != series.begin() && (number == CastleSeries || series.front().medal))
            --past;
        if (past != series.begin())
            markClaimed(player, *std::prev(past));
    }
}
}

// With 610002 saved for its series, 610001 and 610002 are claimed and 610003 is not. A series
// without an entry counts as 0, below every id.
bool hasClaimed(const Player &player, int id)
{
    return id <= valueIn(player.state<saved::Tasks>().claimed(), seriesOf(id));
}

void empireTaskRules(Handlers &on)
{
    on.newRole(pastRewards);
    on.deeds(hear);
    on.on(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST, openTasks);
    on.on(CMD_GAME_TASK, CTS_TASK_CLAIM_PRIZE, claimRequest);
}
