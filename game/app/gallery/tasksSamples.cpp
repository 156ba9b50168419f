/*
 * Fills the client with tasks, medals, to-dos, courses, quests and a timed challenge, and opens
 * the pages that show them. give() hands out what the pages have in common; quests and the
 * challenge come in several states, so a page picks the one it needs as a step of its own. Several
 * helpers are templates for this, since a step in the table takes no arguments. Pages that look up
 * a task or a medal depend on give() having run before.
 */
#include "engine/base/find.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tasks.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/screens/spare/LimitedChallengeChatTip.h"
#include "game/screens/spare/LimitedChallengeLayer.h"
#include "game/screens/tasks/adviser/AdviserDialogue.h"
#include "game/screens/tasks/empire/EmpireRecommendTaskCell.h"
#include "game/screens/tasks/empire/TaskInfoController.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/screens/tasks/wall/GetMedalView.h"
#include "game/screens/tasks/wall/MedalView.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "proto/GameTask.pb.h"
#include "proto/QuestPB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "proto/globalcmd.h"
#include <map>
#include <tuple>
#include <vector>

namespace
{
// These ids are used both in the messages and by the pages that look them up, so the two stay in
// step when one is changed here.
constexpr int Castle9 = RaiseTheCastle + 7, Achieved = MasterBuilderAchievement + 1;
// Worn also ends the loop in medals(). It has to lie a multiple of 100 above MasterBuilderMedal,
// or the loop would miss it and no medal would be selected.
constexpr int Worn = MentorMedal, Activated = IronWallMedal;

void fill(tutorial::TaskPB &task, int id, int type, std::int64_t progress, std::int64_t goal)
{
    task.set_taskid(id);
    task.set_tasktype(type);
    // A task is done as soon as its progress reaches the goal, so one with a goal of 0 is done
    // from the start.
    task.set_status(progress >= goal);
    auto &target = *task.add_targetgroup();
    target.set_targetnum(goal);
    target.set_targetfinishnum(progress);
}

void giveTasks()
{
    tutorial::GroupTaskPB list;
    // Progress by task id. The goals are read from the task table, which has to know each id. The
    // map puts the tasks in rising order of their ids, whatever the order here.
    for (const auto &[id, progress] : std::map<int, int>{{Castle9, 8},
                                                         {611801, 1},
                                                         {611805, 7},
                                                         {611905, 5},
                                                         {610204, 3},
                                                         {623302, 2},
                                                         {620101, 0},
                                                         {670104, 6400},
                                                         {650102, 120},
                                                         {640404, 0},
                                                         {680202, 10}})
        fill(*list.add_taskgroup(), id, 0, progress, TaskLT::GetTask(id)->Target.targetNum);
    for (const auto &[id, percent] : std::map<int, int>{
             {Achieved, 100}, {710201, 64}, {710403, 30}, {710605, 100}, {710801, 8}, {711203, 85}}) {
        // at() throws for an id that the table of achievements doesn't have.
        const std::int64_t goal = AchievementLT::Achievement().at(id).ReachedCond.targetNum;
        // Whole numbers, rounded down: 64 percent of a goal of 50 is 32, and 30 percent of 3 is 0.
        // At 100 percent the progress is the goal itself, so fill() marks the achievement as done.
        fill(*list.add_taskgroup(), id, TaskType::Achievement, goal * percent / 100, goal);
    }
    hear(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, list);
}

void listQuests(int category, const std::vector<int> &quests, bool oneRuns)
{
    using enum TaskStates;
    // One state for each place, four in all, so a list may hold no more than four quests. While
    // the second one runs, the first and the last wait; otherwise these three can be started. The
    // third is ready to collect in both cases.
    const TaskStates whileOneRuns[] = {Waitting, Starting, Collect, Waitting},
                     otherwise[] = {CanStart, CanStart, Collect, CanStart};
    tutorial::QuestCatePB list;
    list.set_cate(category);
    for (int place = 0; const int id : quests) {
        auto &quest = *list.add_questlist();
        quest.mutable_questid()->set_objectid(id);
        quest.set_state(int((oneRuns ? whileOneRuns : otherwise)[place++]));
    }
    // 13500 of 21600 seconds are 3 hours and 45 minutes of 6 hours.
    fillTime(*list.mutable_refreshtime(), 0, NoDefineQue, 13500, 21600);
    // The time of the running quest belongs to the list as a whole, with the category as its id.
    // When none runs, the field stays unset.
    if (oneRuns)
        fillTime(*list.mutable_timeinfo(), category, DailyQuestProQue, 4000, 4805);
    hear(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, list);
}

template <int running>
void giveQuests()
{
    // Both categories are sent on each call, and at most one of them has a running quest:
    // giveQuests<ALLIANCE_TASK> leaves the daily ones free to start.
    listQuests(DAILY_TASK, {65003, 66001, 65502, 66500}, running == DAILY_TASK);
    listQuests(ALLIANCE_TASK, {68505, 67001, 68002, 67509}, running == ALLIANCE_TASK);
}

tutorial::AchievementMedalListPB medals()
{
    // The open medals and their levels. One that is missing here is sent too, but locked and at
    // level 1.
    const std::map<int, int> levels{
        {MasterBuilderMedal, 1}, {MasterSmithMedal, 2}, {Activated, 4}, {DrillmasterMedal, 5}, {Worn, 2}};
    tutorial::AchievementMedalListPB list;
    // Goes from medal to medal in steps of 100, the last one included.
    for (int id = MasterBuilderMedal; id <= Worn; id += 100) {
        auto &medal = *list.add_achievementlist();
        medal.set_achievementmedalid(id);
        medal.set_achievementmedallv(levels.contains(id) ? levels.at(id) : 1);
        medal.set_islocked(!levels.contains(id));
        medal.set_isselected(id == Worn);
        // Only the activated medal has time left: 51200 seconds are 14 hours, 13 minutes and 20
        // seconds.
        medal.set_leftacsec(id == Activated ? fromNow(51200) : 0);
    }
    return list;
}

void giveTodos()
{
    tutorial::ToDoProTaskGroupPB list;
    using Kind = Build_Cate;
    // The cast in the first row makes the tuple one of four ints, and the kinds in the other rows
    // convert to that. The rows with 10 of 10 and 1 of 1 come out of fill() as done.
    for (const auto &[id, progress, goal, leadsTo] : {std::tuple{24001, 1, 2, int(Kind::Build_Castle)},
                                                      {24003, 40, 100, Kind::fourBarrack},
                                                      {24006, 10, 10, Kind::Build_Farm},
                                                      {24007, 0, 3, Kind::FindMonsterController},
                                                      {24010, 2, 3, Kind::TaskControll},
                                                      {24012, 1, 1, Kind::Build_HeroExpAltar}}) {
        auto &entry = *list.add_taskgroup();
        fill(*entry.mutable_task(), id, TaskType::ToDo, progress, goal);
        entry.set_integral(15);
        entry.set_jumpid(leadsTo);
    }
    // 90 is past the chests at 30 and 75, which have states 2 and 1, and short of those at 110 and
    // 150, which have 0. The states aren't worked out from the points, so whoever changes one has
    // to look at the other.
    list.set_curintegral(90);
    for (const auto &[points, state] : {std::pair{30, 2}, {75, 1}, {110, 0}, {150, 0}}) {
        auto &chest = *list.add_integraldata();
        chest.set_integral(points);
        chest.set_state(state);
    }
    hear(CMD_GAME_TASK, STC_REQUEST_TODOPRO_LIST_BACK, list);
}

void giveCourses()
{
    tutorial::CourseStatePB list;
    for (int place = 0; place < 14; ++place) {
        auto &course = *list.add_coursestate();
        course.set_step(FirstCourse + place);
        // The first two courses get state 1, but only the first is claimed, so the second shows
        // the step in between.
        course.set_state(place < 2);
        course.set_isclaim(place == 0);
        // Places 0, 3, 6, 9 and 12 bring 350, the others 210.
        course.add_rewardlist()->set_value(place % 3 ? 210 : 350);
    }
    // Asked before the answer is played, which also makes sure that the manager is there to hear
    // it.
    courseMgr().RequestTutorialSteps();
    hear(CMD_GAME_GUILD, STC_COURSE_UPDATE_STEP_BACK, list);
}

void give()
{
    // Quests and the challenge are left out, as their state differs from page to page.
    giveTasks();
    hear(CMD_GAME_TASK, STC_REQUEST_ACHIEVEMENT_MEDAL_LIST_BACK, medals());
    giveTodos();
    giveCourses();
}

template <int secondsLeft, bool isFinish = false>
void giveChallenge()
{
    tutorial::LimitChallengePB challenge;
    challenge.set_id(4600);
    // Set by the caller and not worked out from the tasks below, of which one in three is done in
    // any case.
    challenge.set_isfinish(isFinish);
    // Of an hour, 2400 seconds leave 40 minutes, and 0 leaves none.
    fillTime(*challenge.mutable_timeinfo(), 0, NoDefineQue, secondsLeft, 3600);
    fill(*challenge.add_tasklist(), 4500, 0, 1, 1);
    fill(*challenge.add_tasklist(), 4503, 0, 2, 3);
    fill(*challenge.add_tasklist(), 4507, 0, 0, 5);
    // The cast makes the first pair one of ints, to which the other two convert.
    for (const auto &[object, count] : {std::pair{int(GOLD), 140}, {SpeedUp8M, 3}, {HeroExp2K, 2}}) {
        write(*challenge.add_reward(), {object, count});
    }
    hear(CMD_GAME_TASK, STC_REQUEST_LIMIT_CHALLENGE_BACK, challenge);
}

void openChallenge()
{
    make<LimitedChallengeLayer>()->open();
}

template <objectCateID category>
void openQuests()
{
    pushPage(DailyTaskPage, category);
}

template <int id>
void openMedal()
{
    // The medal has to be among those that give() has sent. The locked ones are, so they can be
    // opened too.
    make<MedalView>(*present(findBy(taskMgr().GetWallMedal(), id, &Medal::achievementMedalID)))->open();
}

void unfoldFirst()
{
    Node &target = gNavigationController()->part("btn_fold");
    // Pressing and lifting at one point, the middle of the button, makes a tap without a drag. The
    // page with the button has to be open by then, which is why this stands last among its steps.
    const Vec2 point = target.worldBox().center();
    const Touch finger{.start = point, .point = point};
    target.touch(TouchPhase::Began, finger);
    target.touch(TouchPhase::Ended, finger);
}

template <Advice::Cate cate>
void advise()
{
    // The same alliance goes along with each kind of advice, so one helper serves them all.
    const AllianceInfo lions{.name = "Lions", .sign = "LIO", .presidentName = "Salma", .headCount = 47};
    addWidgetToCurWindow(make<AdviserDialogue>(Advice{cate, lions}), Layer::Suggestions);
}
}

Samples tasksSamples()
{
    // The steps of a page stand in order, and mostly the data comes before the page. With another
    // player's medals it is the other way round, as the list arrives like an answer to the open
    // page, and the reminder too is shown before its challenge is heard. The alliance page is
    // given running daily quests, so that its own can still be started.
    return {give,
            {
                {"tasks", giveQuests<ALLIANCE_TASK>, [] { pushPage(TasksPage); }},
                {"tasks_empire", [] { pushPage(MainTaskPage); }},
                {"tasks_detail",
                 [] {
                     // The task is there because giveTasks lists Castle9; without it there would
                     // be nothing to show in detail.
                     push(make<TaskInfoController>(*present(taskMgr().GetTaskItem(Castle9)),
                                                   DescriptionLT::GetIcon(Castle9)));
                 }},
                {"tasks_bar",
                 [] {
                     const auto bar = make<EmpireRecommendTaskCell>();
                     bar->setPosition(5, 600);
                     addWidgetToCurWindow(bar, Layer::Scene);
                 }},
                {"tasks_daily", giveVip, giveQuests<DAILY_TASK>, openQuests<DAILY_TASK>},
                {"tasks_alliance", giveQuests<DAILY_TASK>, openQuests<ALLIANCE_TASK>, unfoldFirst},
                {"tasks_todo", [] { pushPage(ToDoPage); }},
                {"tasks_courses", [] { pushPage(TutorialPage); }},
                {"tasks_medals", [] { pushPage(WallPage); }},
                {"tasks_achievements", [] { pushPage(WallPage); }, showTab<2>},
                {"tasks_others_medals", [] { pushPage(WallPage, PlayerNo(101)); },
                 [] { hear(CMD_GAME_TASK, STC_GET_OTHER_ACHIEVEMENT_MESSAGE_BACK, medals()); }},
                {"tasks_medal", openMedal<MasterBuilderMedal>},
                {"tasks_medal_locked", openMedal<WarlordMedal>},
                {"tasks_medal_worn", openMedal<Worn>},
                {"tasks_medal_active", openMedal<Activated>},
                {"tasks_medal_obtained",
                 [] { addWidgetToCurWindow(make<GetMedalView>(Achieved), Layer::Windows); }},
                {"tasks_adviser", advise<Advice::heroEmpty>},
                {"tasks_adviser_alliance", advise<Advice::allianceCommander>},
                {"tasks_merchant", advise<Advice::pvplost>},
                {"tasks_challenge", giveChallenge<0>, openChallenge},
                {"tasks_challenge_running", giveChallenge<2400>, openChallenge},
                {"tasks_challenge_won", giveChallenge<0, true>, openChallenge},
                {"tasks_challenge_reminder",
                 [] { addWidgetToCurWindow(make<LimitedChallengeChatTip>(), Layer::Suggestions); },
                 giveChallenge<0>},
            }};
}
