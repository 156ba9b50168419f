/*
 * Plays the first hour of a new player through the real pages and holds the game's pace to limits.
 * After the tutorial a loop claims rewards, takes the next task, lets workOn do what its kind
 * asks, and lets sitOut pass the time until it is done. Taps on buttons mostly go through press
 * and tapTwice, which end in settle, where guides are followed; so a page may have changed when
 * such a call returns. Waiting is done by moving the server's clock, and the limits are measured
 * on that clock.
 */
#include "Newcomer.h"
#include "engine/tree/Stage.h"
#include "engine/widget/ScrollView.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/reports/BattleReport.h"
#include "game/model/research/TechnologyLogic.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/rules/tutorial/guideOrder.h"
#include "game/screens/city/scene/BuildingsLayer.h"
#include "game/screens/city/scene/CityMap.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/city/scene/GetResourceCell.h"
#include "game/screens/city/scene/MainCityLayer.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/research/TechConfig.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TimeLBMainWidget.h"
#include "localserver/Player.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/tutorial/tutorial.h"
#include "support/flaws.h"
#include <map>
#include <string>
#include <string_view>

namespace
{
using Kind = Build_Cate;
constexpr double Minute = 60;

// He does what the task bar says, where its tap leads him, and spends no gold that a guide doesn't ask for.
// He finishes for free what he can, asks his allies, and uses the speed-ups that he was given.
// The test scrolls for him, and skips the time that he would wait.
class FirstHour : public Newcomer
{
protected:
    int castle() const { return cityMgr().GetCurrentCityItem()->GetBuildingLevel(Kind::Build_Castle); }

    // The branches go by the task's JumpID first, then by its class and by what the page shows.
    // The check for the wheel must precede the tavern and research, which can't be worked on while
    // a building is missing. A COLLECT_GOOD task that reaches the end gets nothing here, since
    // harvest collects during sitOut.
    void workOn(const TaskLT::TaskRow &task)
    {
        // Pressed first, because the checks below judge the page to which the task bar has led.
        press("lab_next_task");
        const TaskTarget &goal = task.Target;
        if (task.JumpID == Kind::FindMonsterController)
            hunt();
        else if (task.JumpID == Kind::FindMonster)
            gather();
        else if (task.JumpID == Kind::ChatController)
            speak();
        else if (task.JumpID == Kind::HeroViewController)
            raiseHero();
        else if (goal.targetClass == TaskClass::CURE_ARMY)
            press("btn_craft_time");
        else if (shows("wheel")) // whatever it needs isn't built yet
            build();
        else if (goal.targetClass == TaskClass::TAVERN_LOTTERY)
            draw(goal.targetNum);
        else if (techTreeOf(goal.targetOtherID))
            research(goal.targetOtherID);
        else if (goal.targetClass != TaskClass::COLLECT_GOOD)
            build();
    }

    void joinAnAlliance()
    {
        press("btn_alliance");
        // An open window would hide btn_join from press, which searches the foremost window alone.
        closeWindows();
        press("btn_join");
        // The caller asserts the alliance directly afterwards, so the half minute must be enough
        // for joining.
        skip(30);
        goHome();
    }

    // Until the task is done, or what he began for it.
    void sitOut(int task)
    {
        constexpr double Glance = 10, Longest = 10 * Minute;
        goHome();
        harvest();
        // Taken before the loop, as hurry may end what was begun. If nothing was running, the
        // first round doesn't stop for that; it skips 10 seconds and the next round stops.
        const bool hasBegun = isAnythingUnderWay();
        for (double sat = 0; sat < Longest; sat += Glance) {
            // For the first 40 seconds speed-ups are held back so that allies can help. Without an
            // alliance there is nobody to wait for.
            hurry(sat >= AlliesTime || !allianceBaseMgr().GetAllianceID());
            if (TaskLogic::GetNextTask()->TaskID != task || (!isAnythingUnderWay() && (hasBegun || sat > 0)))
                break;
            skip(Glance);
            goHome();
        }
    }

    // Whoever a report calls stronger has won.
    void readReports()
    {
        int hunts = 0;
        for (const tutorial::Mail &mail : std::as_const(player()).state<saved::MailBox>().mails())
            if (mail.has_battleresult()) {
                const BattleReport report(mail);
                // A win passes whatever the powers are. A defeat passes if the enemy was at least
                // as strong: losing with 500 against 600 is fine, with 500 against 400 it is not.
                EXPECT_TRUE(report.win || report.atkInfo.power <= report.defInfo.power)
                    << report.atkInfo.power << " against " << report.defInfo.power;
                ++hunts;
            }
        // Without this, an hour with no hunts would pass the check above.
        EXPECT_GE(hunts, 3);
    }

    void claimRewards()
    {
        // Goes on until the client lists no finished task. The limit turns a reward that stays in
        // the list into a failure instead of an endless loop.
        for (int taps = 0; !taskMgr().GetHaveFinishTask().empty(); ++taps) {
            ASSERT_LT(taps, 30) << "a reward can't be claimed";
            goHome();
            touch(node("btn_task_reward"));
            pass(0.4);
        }
        goHome();
    }

private:
    static constexpr double AlliesTime = 40;      // in which all of them have helped
    static constexpr std::int64_t Patience = 120; // he spends nothing on a shorter wait

    static bool isAnythingUnderWay() { return !QueueLogic::GetAllTimeQueue().empty(); }

    void harvest()
    {
        const MainCityLayer &city = gMainLayer()->city();
        for (const CityMap::Slot &slot : city.map().slots())
            if (slot.node && slot.node->bubble() &&
                BuildingLogic::isCanReceiveRes(slot.node->id.ObjectID, slot.node->id.PrivateID)) {
                // The map is moved first, so that the bubble is on the screen when it is touched.
                // Slots without a building or a bubble were passed over.
                city.navigation().mapMoveToTag(slot.tag);
                touch(*slot.node->bubble());
                pass(0.4);
            }
    }

    // The button in its row of the running times: free, help or speed up.
    void pressRowOf(const QueueRecord &queue)
    {
        pass(1);
        Node *button = nullptr;
        stage().scene()->forEach([&](Node &part) {
            // Several things may be running at once, so the row is recognised by the id of its
            // time and not by its place.
            if (auto *row = dynamic_cast<TimeLBMainWidget *>(&part);
                row && row->timeInfo()->timeID == queue.timeInfo->timeID)
                button = row->find("btn_state");
        });
        ASSERT_TRUE(button);
        tapTwice(*button);
    }

    // The longest in his bag of which little would be lost, or 0.
    std::int64_t speedUpFor(std::int64_t seconds)
    {
        // Sorted from long to short, so the first that fits is the longest. An item may last up to
        // twice the wait: one of 900 seconds is used from 450 seconds on. At 120 seconds or less,
        // none is.
        for (const int item : {SpeedUp1H, SpeedUp15M, SpeedUp5M, SpeedUp1M})
            if (seconds > Patience && player().count(item) > 0 &&
                ObjectLT::GetSpeedUps()[item] <= 2 * seconds)
                return item;
        return 0;
    }

    void useSpeedUp(std::int64_t item)
    {
        // Remembered so that the last line can prove that exactly one was used.
        const std::int64_t owned = player().count(item);
        ScrollView *list = nullptr;
        gNavigationController()->topViewController()->forEach([&](Node &part) {
            if (auto *view = dynamic_cast<ScrollView *>(&part))
                list = view;
        });
        ASSERT_TRUE(list);
        list->jumpToTop();
        const auto named = [&] { return labelWith(DescriptionLT::GetName(item)); };
        // The row may not be found until the list has moved, so it moves by half its height, up to
        // ten times. Half steps overlap, so no row is jumped over, and within keeps the offset
        // inside the list.
        for (int pages = 0; !named() && pages < 10; ++pages)
            list->setOffset(list->within(list->offset() + Vec2(0, list->height() / 2)));
        Node *row = named();
        ASSERT_TRUE(row) << item;
        // The label is just a part of its row, so this climbs until a parent holds the button. It
        // relies on there being one.
        while (!row->find("btn_buy_new"))
            row = row->parent();
        scrollTo(*row);
        tapTwice(*row->find("btn_buy_new"));
        // A window may open to ask for the use; without one the first tap has done it.
        if (foremostWindow())
            press("btn_use");
        ASSERT_EQ(player().count(item), owned - 1);
    }

    void hurry(bool withSpeedUps)
    {
        for (const QueueType type : {BuildingProQue, TechProQue})
            for (int taps = 0; taps < 12 && isBusy(type); ++taps) {
                // Copied, since the taps below change the queues.
                const QueueRecord queue = QueueLogic::GetTimeQueue(type).front();
                const TimeInfo &time = *queue.timeInfo;
                // The free part at the end of a building needs no speed-up: with 400 seconds
                // remaining and 300 free, 100 count, too short for an item.
                const std::int64_t free = type == BuildingProQue ? QueueLogic::GetFreeTime(time) : 0;
                // Free finishing and help come before the items and are taken even when
                // withSpeedUps is false. If neither applies and no item fits, the queue is left
                // alone.
                if (QueueLogic::CheckQueueIsFree(time) || QueueLogic::CheckQueueIsHelp(time)) {
                    pressRowOf(queue);
                } else if (const std::int64_t item = speedUpFor(time.remaining() - free);
                           item && withSpeedUps) {
                    pressRowOf(queue);
                    useSpeedUp(item);
                } else {
                    break;
                }
                goHome();
            }
    }

    void skip(double seconds)
    {
        // The server's clock jumps, and the client then gets a moment to catch up.
        server.world.skip(seconds);
        pass(0.4);
    }

    // The uppermost of that name that can be tapped.
    Node *offered(std::string_view name)
    {
        Node *best = nullptr;
        Node *page = gNavigationController()->topViewController();
        // Searches the foremost window if there is one, else the top page, else the whole scene,
        // so that a covered button isn't chosen. The result is null if nothing fits.
        Node *front = foremostWindow() ? foremostWindow() : page ? page : stage().scene();
        front->forEach([&](Node &part) {
            if (part.name() != name || (best && best->worldBox().y >= part.worldBox().y))
                return;
            // The parents count as well: one that is hidden or disabled rules the button out.
            // Nodes that aren't widgets are judged by visibility alone.
            for (const Node *node = &part; node; node = node->parent())
                if (const auto *widget = dynamic_cast<const Widget *>(node);
                    !node->isVisible() || (widget && !widget->isEnabled()))
                    return;
            best = &part;
        });
        return best;
    }

    static void scrollTo(const Node &part)
    {
        // Goes outward through the parents and centres the part in each scroll view on the way, as
        // far as within allows. Outside a scroll view nothing moves.
        for (Node *node = part.parent(); node; node = node->parent())
            if (auto *view = dynamic_cast<ScrollView *>(node))
                view->setOffset(
                    view->within(view->offset() + view->worldBox().center() - part.worldBox().center()));
    }

    // Returns false, without a tap, if the button isn't offered. Callers use this to try one
    // button after another or to end a loop; where the result is ignored, the step is optional.
    bool press(std::string_view name)
    {
        Node *button = offered(name);
        if (!button)
            return false;
        scrollTo(*button);
        tapTwice(*button);
        return true;
    }

    // As a hasty finger does. Only a guide may ask for gold.
    void tapTwice(const Node &button)
    {
        // Place and name are read before the first touch, which may remove the button with its
        // page. The second tap goes to the same place, whatever is there by then.
        const Vec2 place = button.worldBox().center();
        const std::string name = button.name();
        const std::int64_t gold = player().count(GOLD);
        const std::size_t guides = followed.size();
        touch(place);
        if (!gNavigationController()->isWorldMap()) { // there he would choose another place
            pass(0.2);
            touch(place);
        }
        settle();
        // If settle has followed a new guide, the spending may be the guide's, so gold is compared
        // only when the number of followed guides is unchanged.
        if (followed.size() == guides)
            EXPECT_GE(player().count(GOLD), gold) << name << " took gold that he didn't mean to spend";
    }

    // What the tap has opened stands still, and its guide has had its say.
    void settle()
    {
        pass(1.6);
        followGuides();
    }

    void closeWindows()
    {
        // Closing one window can reveal or bring another, hence the loop; ten is its limit.
        for (int taps = 0; taps < 10 && foremostWindow(); ++taps) {
            closeWindow();
            pass(1);
        }
    }

    bool isOn(std::string_view page) const { return gNavigationController()->isViewRepeat(page); }

    // From a building's page or the list of new ones. What it needs first comes first.
    void build()
    {
        // Each round presses one button and looks at where it led: the resource page ends in
        // useSack, a busy building queue means success, and another building's page is handled in
        // the next round. It also stops in the city, where no page is left.
        for (int pages = 0; pages < 12 && gNavigationController()->GetLayerLength() > 0; ++pages) {
            if (isOn("ResourceGetController"))
                return useSack();
            // The order is a preference: resources are fetched only if neither building nor
            // upgrading is offered.
            if (!press("btn_build") && !press("btn_upgrade") && !press("btn_getresource"))
                return;
            if (isBusy(BuildingProQue))
                return;
        }
    }

    // The first that he owns of what he lacks; the fields must bring the rest.
    void useSack()
    {
        if (const Node *use = labelWith(i18n("items_lab_use")))
            tapTwice(*use);
        if (foremostWindow())
            press("btn_use");
    }

    static bool isBusy(QueueType queue) { return !QueueLogic::GetTimeQueue(queue).empty(); }

    // From its place in its tree, where the bar leads, or from the academy's page.
    void research(std::int64_t technology)
    {
        const auto isInTree = [this] { return isOn("TechCommonViewController"); };
        if (isBusy(TechProQue) || !(isInTree() || isOn("AcademyViewController")))
            return; // the academy's guide has begun one
        // Turns to the first technology that is still too low and returns, so the one asked for
        // has to wait for a later attempt. Needs that belong to no tree, such as a building, are
        // passed over.
        for (const auto &[needed, level] : TechnologyLogic::IsCanResearchTechnology(technology).Preposition)
            if (techTreeOf(needed) && level.have < level.need) {
                // What is needed may be in another tree, so the search starts again from the
                // academy's page.
                if (isInTree())
                    touch(node("btn_return"));
                settle();
                return research(needed);
            }
        if (!isInTree()) {
            const TechTree &tree = *techTreeOf(technology);
            const Node &row = *labelWith(i18n(tree.title));
            scrollTo(row);
            tapTwice(row);
            // Panels are numbered from 1 within their tree: if the tree's first id is 100,
            // technology 102 is in panel_tech_3.
            press("panel_tech_" + std::to_string(technology - tree.first + 1));
        }
        press("btn_upgrade");
        // Presses what the first tap has led to. If no second btn_upgrade is offered there,
        // resources may be lacking, and build goes on from btn_getresource to the sack.
        if (!press("btn_upgrade") && press("btn_getresource"))
            build();
    }

    void march()
    {
        press("btn_march");
        press("btn_right"); // though the army isn't full
    }

    void searchAgain()
    {
        // The button may be disabled or out of sight for a while, so it gets up to 40 seconds. If
        // it stays away, press does nothing.
        waitUntil([this] { return offered("btn_search"); }, 40);
        press("btn_search");
    }

    // The first row is the one that the task asks for.
    void hunt()
    {
        press("btn_attack");
        march();
    }

    void gather()
    {
        searchAgain();
        press("panel_card");
        press("btn_occupied");
        // Read before march leaves the page, and only while the player's first load is
        // outstanding, as the fixed time applies to that one.
        if (offered("btn_march") && awaitsFirstLoad(player()))
            EXPECT_EQ(text("lab_value_4"), getTimeStringBySeconds(FirstGatheringTime));
        march();
    }

    void draw(std::int64_t times)
    {
        // Ends early when btn_once is no longer offered. The windows must be closed each time, or
        // the next press would search in them.
        for (; times > 0 && press("btn_once"); --times)
            closeWindows();
    }

    void speak()
    {
        press("editbox_name");
        stage().keyboard().type("Hello, kingdom");
        press("btn_send");
    }

    void raiseHero()
    {
        press("btn_boost");
        press("btn_use");
    }
};
}

TEST_F(FirstHour, TheTutorialAndThenTheTasksLeadToACastleOfLevelSixWithoutALongWait)
{
    constexpr int MostAttempts = 8;
    LoggedErrors errors;
    arrive();
    // Taken before the tutorial, whose time therefore counts towards the hour and the limits
    // below.
    const double begin = server.world.now();
    followGuides();

    std::map<int, int> attempts;
    int upgradesInARow = 0;
    std::map<int, double> reachedAfter; // by the castle's level
    while (server.world.now() - begin < 60 * Minute) {
        claimRewards();
        if (castle() >= 2 && !allianceBaseMgr().GetAllianceID()) {
            joinAnAlliance();
            ASSERT_TRUE(allianceBaseMgr().GetAllianceID());
        }
        const TaskItem *next = TaskLogic::GetNextTask();
        ASSERT_TRUE(next);
        const TaskLT::TaskRow &task = *TaskLT::GetTask(next->TaskID);
        // The count of upgrades moves at a task's first attempt alone, so a repeated task isn't
        // taken for another building. Attempts are numbered from 0, so a task is worked on eight
        // times at most; the ninth round fails.
        if (const int attempt = attempts[task.TaskID]++; attempt == 0)
            upgradesInARow =
                task.BuildingLv <= BuildLT::GetBuildingMaxLevel(task.JumpID) ? upgradesInARow + 1 : 0;
        else
            ASSERT_LT(attempt, MostAttempts) << "task " << task.TaskID << " is a dead end";
        // Three building tasks in a row are accepted while the castle is at levels 2 to 4; a
        // fourth fails.
        if (castle() >= 2 && castle() <= 4)
            EXPECT_LE(upgradesInARow, 3) << "task " << task.TaskID << " asks for one more building";
        const double tapped = server.world.now();
        SCOPED_TRACE(task.TaskID);
        workOn(task);
        sitOut(task.TaskID);
        // The limit is 210 seconds, well below the 600 for which sitOut would stay, so a slow task
        // is reported and not cut short.
        EXPECT_LE(server.world.now() - tapped, 3.5 * Minute)
            << "task " << task.TaskID << " keeps him waiting";
        // try_emplace keeps the first entry, so later rounds at the same level don't overwrite the
        // time at which it was reached.
        reachedAfter.try_emplace(castle(), server.world.now() - begin);
    }
    readReports();
    ASSERT_GE(castle(), 6);
    // Level 2 is due 480 seconds after arrival, and level 6 after 2,700.
    EXPECT_LE(reachedAfter.at(2), 8 * Minute);
    EXPECT_LE(reachedAfter.at(6), 45 * Minute);
    // These guides must have come up in the course of the tasks, without the test opening their
    // pages on purpose.
    for (const newGuideID guide : {op_MainBuild, op_Academy, op_Forge, op_Inlay, op_Equip})
        EXPECT_TRUE(followed.contains(guide)) << int(guide);
    EXPECT_FALSE(shows("btn_guide")) << "a grown city has no entry for the courses";
    EXPECT_EQ(errors.take(), "");
}
