/*
 * Loads a list of at least 500 tasks through the message handler, puts a recommendation cell into
 * the scene, then times how one progress notice is heard. The notice repeats the list's last task.
 */
#include "engine/tree/Stage.h"
#include "game/app/gallery/Samples.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/tasks/empire/EmpireRecommendTaskCell.h"
#include "proto/GameTask.pb.h"
#include "proto/globalcmd.h"
#include "tools/benchmark/measure.h"

// From the message to the main screen's bar, which chooses its task anew.
static void AProgressNoticeWith500Tasks(benchmark::State &state)
{
    showSample();
    tutorial::GroupTaskPB list, notice;
    for (const auto &[id, row] : TaskLT::Task())
        list.add_taskgroup()->set_taskid(id);
    // Unknown ids only pad the list: with 450 tasks in the table, 690001 to 690050 are added, with
    // 500 or more none.
    for (int unknown = 690001; list.taskgroup_size() < 500; ++unknown)
        list.add_taskgroup()->set_taskid(unknown);
    hear(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, list);
    stage().scene()->addChild(make<EmpireRecommendTaskCell>());

    auto &last = *notice.add_taskgroup() = *list.taskgroup().rbegin();
    auto &target = *last.add_targetgroup();
    for (auto _ : state) {
        // A higher number each time, so that no notice equals the one before.
        target.set_targetfinishnum(target.targetfinishnum() + 1);
        hear(CMD_GAME_TASK, STC_SYN_CLIENT_TASK_PROCESS, notice);
    }
    against(state, "a frame", FrameMilliseconds, 0.1);
}
BENCHMARK(AProgressNoticeWith500Tasks)->Unit(benchmark::kMillisecond);
