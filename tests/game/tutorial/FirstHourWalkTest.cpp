#include "Newcomer.h"
#include "engine/tree/Stage.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/TextField.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/research/TechnologyLogic.h"
#include "game/model/tasks/TaskLT.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/model/tasks/TaskMgr.h"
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
#include "localserver/Player.h"
#include "localserver/marches/armies.h"
#include "support/flaws.h"

namespace
{
using Kind = Build_Cate;

// He does what the task bar says, where its tap leads him, and spends no gold that a guide doesn't ask for.
// The test scrolls for him, and skips the time that he would wait.
class FirstHour : public Newcomer
{
protected:
    int castle() const { return cityMgr().GetCurrentCityItem()->GetBuildingLevel(Kind::Build_Castle); }

    void workOn(const TaskLT::TaskRow &task)
    {
        press("lab_next_task");
        const TaskTarget &goal = task.Target;
        if (task.JumpID == Kind::FindMonsterController)
            hunt(goal.targetOtherID);
        else if (task.JumpID == Kind::worldMap)
            gather();
        else if (task.JumpID == Kind::ChatController)
            speak();
        else if (task.JumpID == Kind::HeroViewController)
            raiseHero();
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
        closeWindows();
        press("btn_join");
        server.world.skip(30);
        goHome();
    }

    // Until what is under way has ended; when nothing is, for so long.
    void waitAndHarvest(double growing)
    {
        const bool isIdle = QueueLogic::GetAllTimeQueue().empty();
        double wait = isIdle ? growing : 0;
        for (const QueueRecord &queue : QueueLogic::GetAllTimeQueue())
            wait = std::max(wait, double(queue.timeInfo->remaining() + 1));
        skip(wait);
        const auto isHis = [this](const Army &army) { return army.owner() == player().id; };
        for (int looks = 0; looks < 100 && !armiesWhere(server.world, isHis).empty(); ++looks)
            skip(60.0 * looks);
        goHome();
        const MainCityLayer &city = gMainLayer()->city();
        for (const CityMap::Slot &slot : city.map().slots())
            if (isIdle && slot.node &&
                BuildingLogic::isCanReceiveRes(slot.node->id.ObjectID, slot.node->id.PrivateID)) {
                city.navigation().mapMoveToTag(slot.tag);
                touch(*slot.node->bubble());
                pass(0.4);
            }
    }

    void claimRewards()
    {
        for (int taps = 0; !taskMgr().GetHaveFinishTask().empty(); ++taps) {
            ASSERT_LT(taps, 30) << "a reward can't be claimed";
            goHome();
            touch(node("btn_task_reward"));
            pass(0.4);
        }
        goHome();
    }

private:
    void skip(double seconds)
    {
        server.world.skip(seconds);
        pass(0.4);
    }

    // The uppermost of that name that can be tapped.
    Node *offered(std::string_view name)
    {
        Node *best = nullptr;
        Node *page = gNavigationController()->topViewController();
        Node *front = foremostWindow() ? foremostWindow() : page ? page : stage().scene();
        front->forEach([&](Node &part) {
            if (part.name() != name || (best && best->worldBox().y >= part.worldBox().y))
                return;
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
        for (Node *node = part.parent(); node; node = node->parent())
            if (auto *view = dynamic_cast<ScrollView *>(node))
                view->setOffset(
                    view->within(view->offset() + view->worldBox().center() - part.worldBox().center()));
    }

    bool press(std::string_view name)
    {
        Node *button = offered(name);
        if (!button)
            return false;
        scrollTo(*button);
        touch(*button);
        settle();
        return true;
    }

    // What the tap has opened stands still, and its guide has had its say.
    void settle()
    {
        pass(1.6);
        followGuides();
    }

    void closeWindows()
    {
        for (int taps = 0; taps < 10 && foremostWindow(); ++taps) {
            closeWindow();
            pass(1);
        }
    }

    bool isOn(std::string_view page) const { return gNavigationController()->isViewRepeat(page); }

    // From a building's page or the list of new ones. What it needs first comes first.
    void build()
    {
        for (int pages = 0; pages < 12 && gNavigationController()->GetLayerLength() > 0; ++pages) {
            if (isOn("ResourceGetController")) // the fields must bring it
                return;
            if (!press("btn_build") && !press("btn_upgrade") && !press("btn_getresource"))
                return;
            if (isBusy(BuildingProQue))
                return;
        }
    }

    static bool isBusy(QueueType queue) { return !QueueLogic::GetTimeQueue(queue).empty(); }

    // From the academy's page.
    void research(std::int64_t technology)
    {
        if (isBusy(TechProQue) || gNavigationController()->GetLayerLength() != 1)
            return; // the academy's guide has begun one
        for (const auto &[needed, level] : TechnologyLogic::IsCanResearchTechnology(technology).Preposition)
            if (techTreeOf(needed) && level.have < level.need)
                return research(needed);
        const TechTree &tree = *techTreeOf(technology);
        const Node &row = *labelWith(i18n(tree.title));
        scrollTo(row);
        touch(row);
        settle();
        press("panel_tech_" + std::to_string(technology - tree.first + 1));
        press("btn_upgrade");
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
        passUntil([this] { return offered("btn_search"); }, 40);
        press("btn_search");
    }

    void hunt(int level)
    {
        while (std::atoi(node<TextField>("input_level").text().c_str()) < level)
            touch(node("img_add"));
        searchAgain();
        press("btn_attack");
        march();
    }

    void gather()
    {
        passUntil([this] { return offered("btn_fine"); });
        press("btn_fine");
        press("btn_2");
        searchAgain();
        press("panel_card");
        press("btn_occupied");
        march();
    }

    void draw(std::int64_t times)
    {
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

TEST_F(FirstHour, TheTutorialAndThenTheTasksLeadToACastleOfLevelSix)
{
    constexpr int MostAttempts = 8;
    LoggedErrors errors;
    arrive();
    ASSERT_NO_FATAL_FAILURE(followGuides());

    std::map<int, int> attempts;
    while (castle() < 6) {
        ASSERT_NO_FATAL_FAILURE(claimRewards());
        if (castle() >= 2 && !allianceBaseMgr().GetAllianceID()) {
            joinAnAlliance();
            ASSERT_TRUE(allianceBaseMgr().GetAllianceID());
        }
        const TaskItem *next = TaskLogic::GetRecommendTask();
        ASSERT_TRUE(next);
        const TaskLT::TaskRow &task = *TaskLT::GetTask(next->TaskID);
        ASSERT_LT(attempts[task.TaskID]++, MostAttempts) << "task " << task.TaskID << " is a dead end";
        workOn(task);
        ASSERT_FALSE(HasFatalFailure()) << "task " << task.TaskID;
        ASSERT_NO_FATAL_FAILURE(waitAndHarvest(600.0 * attempts[task.TaskID]));
    }
    for (const newGuideID guide : {op_MainBuild, op_Academy, op_Forge, op_Inlay, op_Equip})
        EXPECT_TRUE(followed.contains(guide)) << int(guide);
    EXPECT_FALSE(shows("btn_guide")) << "a grown city has no entry for the courses";
    EXPECT_EQ(errors.take(), "");
}
