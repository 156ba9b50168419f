/*
 * The tests feed TaskMgr with hand-made server messages and then ask it and its neighbours what
 * they made of them: the order of tasks, what is announced, and how quests and medals reach the
 * queues and the boosts. Small builders turn short lists of ids and states into messages, and the
 * fixture sends them under the action that the case needs. The order of messages matters, as
 * progress that comes before the list is dropped. The first and the last test look at the tables
 * instead.
 */
#include "game/model/tasks/TaskMgr.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/tasks/TaskLT.h"
#include "proto/GameTask.pb.h"
#include "proto/QuestPB.pb.h"
#include "support/GameTest.h"
#include <cmath>
#include <tuple>
#include <vector>

namespace
{
using enum TaskStates;
using Ids = std::vector<int>;
constexpr int Pending = 0, Finished = 1, Claimed = 2;

// An entry with an id alone is a pending task of type 0 with none of 10 reached; the achievements
// below are sent with type 4.
struct Entry {
    int id, status = Pending, type = 0;
    int progress = 0, goal = 10;
};

void fill(tutorial::TaskPB &task, const Entry &entry)
{
    task.set_taskid(entry.id);
    task.set_status(entry.status);
    task.set_tasktype(entry.type);
    task.add_targetgroup()->set_targetnum(entry.goal);
    task.mutable_targetgroup(0)->set_targetfinishnum(entry.progress);
}

tutorial::GroupTaskPB group(const std::vector<Entry> &entries, int claimed = 0)
{
    tutorial::GroupTaskPB message;
    // In the answer to a claim, the id on the message itself is the task whose prize was claimed,
    // and the group holds what follows it. 0 stands for no claim.
    message.set_taskid(claimed);
    for (const Entry &entry : entries)
        fill(*message.add_taskgroup(), entry);
    return message;
}

tutorial::QuestCatePB quests(const std::vector<TaskStates> &states, int seconds = 0)
{
    tutorial::QuestCatePB list;
    list.set_cate(DAILY_TASK);
    // Ids count up from 65000 in the order of the states, so the third state belongs to 65002.
    for (int id = 65000; const TaskStates state : states) {
        auto &quest = *list.add_questlist();
        quest.mutable_questid()->set_objectid(id++);
        quest.set_state(int(state));
    }
    // Without seconds the message has no time at all, as when a quest is over. The id 77 stays the
    // same, so that two messages speak of the same timer.
    if (seconds) {
        list.mutable_timeinfo()->set_timeid(77);
        list.mutable_timeinfo()->set_remaining(seconds);
        list.mutable_timeinfo()->set_interval(200);
    }
    return list;
}

Ids idsOf(const TaskItems &tasks)
{
    Ids ids;
    for (const TaskItem &task : tasks)
        ids.push_back(task.TaskID);
    return ids;
}

struct Tasks : GameTest {
    Tasks() { scheduler().setUnixTime(1'700'000'000); }
    void hold(const std::vector<Entry> &entries)
    {
        say(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, group(entries));
    }
    void progress(const std::vector<Entry> &entries)
    {
        say(CMD_GAME_TASK, STC_SYN_CLIENT_TASK_PROCESS, group(entries));
    }
    void holdMedal(int action, bool worn, int seconds)
    {
        tutorial::AchievementMedalListPB list;
        auto &medal = *list.add_achievementlist();
        medal.set_achievementmedalid(MasterBuilderMedal);
        medal.set_achievementmedallv(3);
        medal.set_isselected(worn);
        medal.set_leftacsec(seconds);
        say(CMD_GAME_TASK, action, list);
    }
    TaskMgr &tasks = taskMgr();
};
}

TEST_F(Tasks, ScaleQuestRewardsWithTheCastle)
{
    // Experience and silver rise with the castle, from 200 and 500 at level 7 to 2500 and 7500 at
    // 30, and 35 brings no more; the other two stay at 200.
    for (const auto &[level, experience, silver] :
         {std::tuple{7, 200, 500}, {8, 500, 1000}, {30, 2500, 7500}, {35, 2500, 7500}})
        EXPECT_EQ(TaskLT::GetQuestReward(67000, level), (PairList{{HERO_EXP, 1.0 * experience},
                                                                  {LOYAL_POINT, 200},
                                                                  {ALLIANCE_FUND, 200},
                                                                  {SILVER, 1.0 * silver}}))
            << level;
    EXPECT_EQ(TaskLT::GetQuestReward(69024, 30), (PairList{{GOLD, 70}}));
}

TEST_F(Tasks, AreRecommendedByTheTableAlone)
{
    EXPECT_FALSE(TaskLogic::GetRecommendTask());
    // RaiseTheCastle and 699999 come before the sawmill, and ShieldWall before ToArms, yet they
    // are passed over: the place in the message doesn't decide.
    hold({{RaiseTheCastle}, {699999}, {BuildASawmill}, {BuildAFarm, Finished}, {ShieldWall}, {ToArms}});
    EXPECT_EQ(TaskLogic::GetRecommendTask()->TaskID, BuildASawmill);
    EXPECT_EQ(TaskLogic::GetrEecommendFinishTask()->TaskID, BuildAFarm);
    EXPECT_EQ(TaskLogic::GetRecommendBattleTask()->TaskID, ToArms);
    EXPECT_FALSE(TaskLogic::GetFinishRecommendBattleTask());
}

TEST_F(Tasks, AreGroupedTheEasiestFirst)
{
    hold({{RaiseTheCastle + 2},
          {RaiseTheCastle, Pending, 700},
          {BuildAFarm + 2},
          {StudyPloughs},
          {BuildASawmill, Finished, 700},
          {BuildAQuarry, Finished},
          {BuildAnOreMine, Finished},
          {HarvestTime, Finished},
          {GoodNeighbours, Finished}});
    // Five tasks are finished, and the three questions about them differ: this list has three, the
    // count for EMPIRE_TASK is 4, and GetHaveFinishTask returns five.
    EXPECT_EQ(idsOf(TaskLogic::GetFinishedTask(tasks.GetEmpireTasks())),
              (Ids{BuildAQuarry, BuildAnOreMine, HarvestTime}));
    const auto groups = TaskLogic::GetCTCList(tasks.GetEmpireTasks());
    EXPECT_EQ(idsOf(groups[0]), (Ids{BuildAFarm + 2, RaiseTheCastle + 2, RaiseTheCastle}));
    EXPECT_EQ(idsOf(groups[1]), Ids{StudyPloughs});
    EXPECT_EQ(tasks.GetTaskFinishCount(EMPIRE_TASK), 4);
    EXPECT_EQ(tasks.GetHaveFinishTask().size(), 5u);
}

TEST_F(Tasks, AreAnnouncedOnceWhenTheyAreFinished)
{
    Ids celebrated;
    const Subscription listening = tasks.addModuleEventListener([&](const TaskChange &change) {
        celebrated.insert(celebrated.end(), change.achievement.begin(), change.achievement.end());
    });
    const std::vector<Entry> news{{RaiseTheCastle, Finished}, {MasterBuilderAchievement, Finished, 4}};
    // This news comes before the list and leaves neither a toast nor a celebration behind. Of the
    // two sent after it, the first announces and the second finds the tasks finished already.
    progress(news);
    EXPECT_TRUE(tasks.GetEmpireTasks().empty()) << "before the list";
    hold({{RaiseTheCastle}, {MasterBuilderAchievement, Pending, 4}});
    progress(news);
    progress(news);
    EXPECT_EQ(toasts.size(), 1u);
    EXPECT_EQ(celebrated, Ids{MasterBuilderAchievement});
}

TEST_F(Tasks, LeaveWhenClaimedButForTheLastLevelOfAnAchievement)
{
    hold({{RaiseTheCastle + 4, Finished},
          {MasterBuilderAchievement + 4, Finished, 4, 10},
          {GathererAchievement + 2, Finished, 4, 10},
          {IronWallAchievement, Pending, 4, 5, 0},
          {MasterSmithAchievement, Pending, 4, 5}});
    auto refusal = group({}, RaiseTheCastle + 4);
    refusal.set_error(Err_COND_NOT_ENOUGH);
    say(CMD_GAME_TASK, STC_TASK_CLAIM_PRIZE_BACK, refusal);
    EXPECT_EQ(idsOf(tasks.GetEmpireTasks()), Ids{RaiseTheCastle + 4});

    say(CMD_GAME_TASK, STC_TASK_CLAIM_PRIZE_BACK, group({{RaiseTheCastle + 5}}, RaiseTheCastle + 4));
    say(CMD_GAME_TASK, STC_TASK_CLAIM_PRIZE_BACK, group({}, MasterBuilderAchievement + 4));
    say(CMD_GAME_TASK, STC_TASK_CLAIM_PRIZE_BACK,
        group({{GathererAchievement + 3, Pending, 4, 2}}, GathererAchievement + 2));
    EXPECT_EQ(idsOf(tasks.GetEmpireTasks()), Ids{RaiseTheCastle + 5});
    // The order goes by the share reached: 5 of 10, then 2 of 10. The one with a goal of 0 comes
    // after them, though it has 5, and the claimed last level closes the list.
    EXPECT_EQ(idsOf(tasks.GetWallAchievement()), (Ids{MasterSmithAchievement, GathererAchievement + 3,
                                                      IronWallAchievement, MasterBuilderAchievement + 4}));
}

TEST_F(Tasks, PutBegunQuestsFirstAndKeepThemAfterABareRefusal)
{
    say(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, quests({Waitting, Starting, Collect, CanStart}, 100));
    // The refusal holds an error and no quests; read as a list, it would empty the one that came
    // before.
    auto refusal = quests({});
    refusal.set_err(Err_Quest);
    say(CMD_QUEST_MODULE, STC_START_DAILY_QUEST_BACK, refusal);

    const QuestList &list = *tasks.GetQuestList(DAILY_TASK);
    Ids order;
    for (const Quest &quest : list.TaskList)
        order.push_back(int(quest.id.ObjectID));
    // The quest to collect comes first, then the running one; the other two keep the order in
    // which they were sent.
    EXPECT_EQ(order, (Ids{65002, 65001, 65000, 65003}));
    EXPECT_EQ(std::pair(list.finishNum, list.unFinishNum), std::pair(1, 2));
    EXPECT_TRUE(messages.empty());
}

TEST_F(Tasks, ShareAQuestsTimeWithTheQueues)
{
    std::vector<OperateType> heard;
    const Subscription listening = timeQueueMgr().addModuleEventListener(
        [&](const QueueChange &change) { heard.push_back(change.type); });
    say(CMD_QUEST_MODULE, STC_START_DAILY_QUEST_BACK, quests({Starting}, 200));
    // This pointer is taken once, and both the queue's update and the quest's end must show
    // through it. If either put a new object in its place, this one would not follow.
    const auto shown = QueueLogic::GetTimeQueue(DailyQuestProQue).at(0).timeInfo;
    QueueOwner::of(DailyQuestProQue)->UpdateTimeQueue(TimeInfo(quests({}, 140).timeinfo()));
    EXPECT_EQ(shown->remaining(), 140);

    say(CMD_QUEST_MODULE, STC_QUEST_FINISH, quests({Collect}));
    EXPECT_EQ(shown->remaining(), 0);
    EXPECT_EQ(heard, (std::vector{OperateType::ADD, OperateType::CHANGE, OperateType::REMOVE}));
    EXPECT_EQ(toasts.size(), 1u);
}

TEST_F(Tasks, GiveAMedalsBonusPlainWhenWornAndMultipliedWhenActivated)
{
    // Wearing wins over activation: both together give 0.06, not 0.12 or 0.18. A new list replaces
    // the old one, so nothing adds up from one round to the next.
    for (const auto &[worn, seconds, bonus] :
         {std::tuple{true, 0, 0.06}, {false, 60, 0.12}, {true, 60, 0.06}, {false, 0, 0.0}}) {
        holdMedal(STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK, worn, seconds);
        EXPECT_DOUBLE_EQ(buffMgr().GetAdditionPercentage(PropertyAdditionID::Construction), bonus);
    }
}

TEST_F(Tasks, EndAMedalsActivationWithItsTime)
{
    holdMedal(STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK, false, 60);
    int news = 0;
    // Listening starts after the medal has arrived, so the one event counted is the end of its
    // time.
    const Subscription listening = gViewEvent().on(event_medal_activate_back, [&] { ++news; });
    scheduler().advance(60);
    EXPECT_EQ(news, 1) << "the page that shows it";
    EXPECT_TRUE(tasks.getMyMedal().empty());
    EXPECT_EQ(buffMgr().GetAdditionPercentage(PropertyAdditionID::Construction), 0);
}

TEST_F(Tasks, CountAMedalsTimeFromItsArrivalAndKnowWhoseItIs)
{
    holdMedal(STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK, false, 60);
    scheduler().advance(20);
    EXPECT_EQ(tasks.GetWallMedal()[0].timer.remaining(), 40);

    tasks.reqOtherAchievementMedal(7);
    tasks.reqOtherAchievementMedal(8);
    // These answers carry no player's id, so they belong to the requests in their order: the first
    // to 7, the second to 8. Swapped, both checks below would fail, as the first medal is worn and
    // the second is neither worn nor active.
    holdMedal(STC_GET_OTHER_ACHIEVEMENT_MESSAGE_BACK, true, 0);
    holdMedal(STC_GET_OTHER_ACHIEVEMENT_MESSAGE_BACK, false, 0);
    EXPECT_EQ(tasks.getOtherMedal(7).size(), 1u);
    EXPECT_TRUE(tasks.getOtherMedal(8).empty());

    hold({{MasterBuilderAchievement + 4, Claimed, 4}});
    tasks.Refresh();
    EXPECT_TRUE(tasks.GetWallMedal().empty());
    EXPECT_TRUE(tasks.GetWallAchievement().empty());
}

TEST_F(Tasks, OpenAChestAtOnceAndShutItAfterARefusal)
{
    tutorial::ToDoProTaskGroupPB list;
    for (const Entry &entry : {Entry{5, Finished, 600}, {3, Pending, 600}, {9}, {4, Finished, 600}})
        fill(*list.add_taskgroup()->mutable_task(), entry);
    list.add_integraldata()->set_integral(30);
    list.mutable_integraldata(0)->set_state(TodoChest::Claimable);
    say(CMD_GAME_TASK, STC_REQUEST_TODOPRO_LIST_BACK, list);
    EXPECT_EQ(idsOf(tasks.getTodoTasklist().taskGroup), (Ids{3, 4, 5}));

    const TodoChest &chest = tasks.getTodoTasklist().integralData[0];
    // The refusal comes first, because after a granted reward the chest stays open. Refused, it is
    // shut and can be claimed again. The answer doesn't name a chest, so the manager has to
    // remember which one it asked for.
    for (const int err : {Err_COND_NOT_ENOUGH, Err_None}) {
        tasks.RequestTodoReward(30);
        EXPECT_TRUE(tasks.isTodoChestOpen(chest));
        tutorial::ToDoProGetRewardPB answer;
        answer.set_err(err);
        say(CMD_GAME_TASK, STC_REQUEST_GET_REWARD_BACK, answer);
        EXPECT_EQ(tasks.isTodoChestOpen(chest), err == Err_None);
        EXPECT_EQ(tasks.hasTodoChest(), err != Err_None);
    }
}

TEST_F(Tasks, KeepEachPlayersHonoursApart)
{
    tutorial::HonorTargetFinishListPB places;
    places.set_playerid(7);
    places.add_honortargetfinishlist()->set_honorid(1460001);
    say(CMD_GAME_TASK, STC_REQUEST_HONOR_TARGET_FINISH_BACK, places);
    // Without clearing, player 8 would get the entry of 7. An empty answer is kept as an empty
    // list, while 9, of whom nothing came, has no list at all.
    places.Clear();
    places.set_playerid(8);
    say(CMD_GAME_TASK, STC_REQUEST_HONOR_TARGET_FINISH_BACK, places);
    EXPECT_EQ(tasks.getHonorRankDetail(7)->size(), 1u);
    EXPECT_TRUE(tasks.getHonorRankDetail(8)->empty());
    EXPECT_FALSE(tasks.getHonorRankDetail(9));
}

// The bar in the city names the first task that isn't done yet: one that can't be done would stay for weeks.
TEST_F(Tasks, AreDueWhenACastleOfTheirLevelAllowsThem)
{
    // The gold mine rises by gifts to allies, five a day.
    const auto daysForMine = [](int wanted) {
        // The experience that a level needs is divided by what one gift brings, and the gifts are
        // added up over the levels below the wanted one: 30 gifts would make 6 days, and level 1
        // needs none.
        double gifts = 0;
        for (int level = 1; level < wanted; ++level) {
            const auto slaves = *BuildLT::GetGoldOreDonateAmount(Build_Cate::Build_Gold, level);
            gifts += double(*BuildLT::GetGoldOreNeedEXP(Build_Cate::Build_Gold, level)) /
                     double(BuildLT::GetDonationExp(level, slaves, 0));
        }
        return gifts / 5;
    };
    // The time grows with the square: 6 levels above 4 take about 13.5 days, 12 levels four times
    // as long, about 54.
    const auto daysForCastle = [](int level) { return std::pow((level - 4) / 1.63, 2); }; // 10 in two weeks
    for (const auto &[id, row] : TaskLT::Task()) {
        const int what = row.Target.targetOtherID, due = row.DifficultyLv;
        const auto level = int(row.Target.targetNum);
        // The tasks looked at are those that ask for a level. The castle's own are left out, since
        // its level is what the others are measured by.
        if (row.Target.targetClass != TaskClass::EVENT_LEVEL || what == Build_Cate::Build_Castle)
            continue;
        if (what == HERO)
            EXPECT_LE(level, HeroLT::levelCap(due)) << id;
        if (what == Build_Cate::Build_Gold)
            EXPECT_LE(daysForMine(level), daysForCastle(due)) << id;
        EXPECT_LE(valueOf(BuildLT::GetBuildCond(what, level), Build_Cate::Build_Castle), due) << id;
    }
}
