/*
 * Drives the research model with the messages a server would send and checks what other parts of
 * the game learn from it: queue changes, toasts, bonuses, events and the next task. Store house
 * messages carry a technology's level and running time, while speeding up and cancelling arrive
 * through the time module. The fixture writes down queue changes as short strings, and a test
 * empties that list whenever it reads it. One test leaves messages aside and walks the technology
 * tables, to prove that the trees have no dead ends.
 */
#include "game/model/research/ResearchInstituteMgr.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/tasks.h"
#include "game/core/constants/technologies.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/SpecialIDSegmentLT.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tasks/TaskLogic.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/screens/research/TechConfig.h"
#include "proto/GameTask.pb.h"
#include "proto/TechnologyPB.pb.h"
#include "support/GameTest.h"
#include <algorithm>
#include <set>
#include <string>
#include <vector>

namespace
{

// Fixes the clock, so that remaining times do not depend on the day of the run, and listens to the
// time queues from the start. A change is kept as its kind and time id, for example "ADD 11".
class Academy : public GameTest
{
protected:
    Academy()
    {
        scheduler().setUnixTime(1'700'000'000);
        events = timeQueueMgr().addModuleEventListener([this](const QueueChange &change) {
            // The two arrays belong together by index, so a new kind of change needs an entry in
            // both and a higher loop bound.
            const char *names[] = {"ADD", "CHANGE", "REMOVE"};
            const OperateType types[] = {OperateType::ADD, OperateType::CHANGE, OperateType::REMOVE};
            for (int i = 0; i < 3; ++i)
                if (change.type == types[i])
                    heard.push_back(names[i] + (" " + std::to_string(change.timeID)));
        });
    }
    // The server's record of a technology: at a level, and with a research that takes so long.
    static tutorial::StoreHouseMsg record(std::int64_t id, int lv, std::int64_t timeID = 0,
                                          std::int64_t seconds = 0)
    {
        tutorial::StoreHouseMsg message;
        auto &entry = *message.add_item();
        // The private id is 7 for every record, and an order has to name the same one to be
        // accepted.
        write(*entry.mutable_objectid(), {id, 7});
        auto &data = *entry.mutable_technologydata();
        data.set_lv(lv);
        // The seconds alone decide the state: 0 means that nothing runs, so a record without a
        // time also ends a research that was under way.
        data.set_state(int(seconds ? TechnologyState::Researching : TechnologyState::TechIdle));
        data.mutable_timeinfo()->set_timeid(timeID);
        data.mutable_timeinfo()->set_remaining(seconds);
        data.mutable_timeinfo()->set_interval(seconds);
        return message;
    }
    // Adds the technology if it is not known yet, whereas update speaks of one that the model
    // already has.
    void open(std::int64_t id, int lv, std::int64_t timeID = 0, std::int64_t seconds = 0)
    {
        say(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, record(id, lv, timeID, seconds));
    }
    void update(std::int64_t id, int lv, std::int64_t timeID = 0, std::int64_t seconds = 0)
    {
        say(CMD_STORE_HOUSE, STC_USE_UPDATE_OBJECT_BACK, record(id, lv, timeID, seconds));
    }
    // Takes the list and leaves an empty one, so each check sees only what happened since the
    // previous one.
    std::vector<std::string> news() { return std::exchange(heard, {}); }

    using News = std::vector<std::string>;
    News heard;
    // Declared after the list, so it is destroyed first, while the list its listener writes to
    // still exists.
    Subscription events;
};
}

TEST_F(Academy, TellsHowItsWorkGoes)
{
    open(InvestigateTec, 3);
    EXPECT_EQ(news(), News{}) << "nothing ran, nothing runs";
    update(InvestigateTec, 3, 11, 2400);
    EXPECT_EQ(news(), News{"ADD 11"});
    update(InvestigateTec, 3, 11, 1800);
    EXPECT_EQ(news(), News{"CHANGE 11"});
    const auto records = QueueLogic::GetTimeQueue(TechProQue);
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records[0].ObjectID, InvestigateTec);
    // The queue names the level being worked towards, here 3 + 1, and not the one already reached.
    EXPECT_EQ(records[0].level, 4);

    // A speed-up names only the queue, its time id and the new remaining time, so the model has to
    // find the technology by itself.
    tutorial::SpeedUpPB faster;
    faster.mutable_timeinfo()->set_timeid(11);
    faster.mutable_timeinfo()->set_queuecate(int(TechProQue));
    faster.mutable_timeinfo()->set_remaining(600);
    say(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, faster);
    EXPECT_EQ(news(), News{"CHANGE 11"});
    // The records were fetched before the speed-up and still show 600, because their time is
    // shared with the queue and not copied.
    EXPECT_EQ(records[0].timeInfo->remaining(), 600) << "a bar that shows it already follows";

    toasts.clear();
    // The record has a higher level and no time left: the queue entry 11 goes, and the player is
    // told about level 4.
    update(InvestigateTec, 4);
    EXPECT_EQ(news(), News{"REMOVE 11"});
    EXPECT_EQ(toasts, News{"Scouting has reached level 4."});
    EXPECT_EQ(researchInstituteMgr().underWay(), nullptr);

    // The same kind of research again, but this one is cancelled: the entry goes as before, while
    // the level stays at 4.
    update(InvestigateTec, 4, 12, 3600);
    tutorial::TimeInfoPB cancelled;
    cancelled.set_timeid(12);
    say(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, cancelled);
    EXPECT_EQ(news(), (News{"ADD 12", "REMOVE 12"}));
    EXPECT_EQ(researchInstituteMgr().GetTechnologyLevel(InvestigateTec), 4);
}

TEST_F(Academy, TellsWhatHasBeenOpened)
{
    int told = 0;
    const Subscription listening = researchInstituteMgr().addModuleEventListener([&](auto &) { ++told; });
    open(InvestigateTec, 0);
    EXPECT_EQ(told, 1);
    // A record that brings nothing new must not raise the event a second time; a changed level for
    // a known technology does.
    open(InvestigateTec, 0);
    EXPECT_EQ(told, 1) << "heard again after a dropped line";
    open(InvestigateTec, 1);
    EXPECT_EQ(told, 2) << "found out meanwhile";
}

TEST_F(Academy, GivesTheBonusesOfWhatIsOpen)
{
    const auto speed = [] { return buffMgr().GetAdditionPercentage(PropertyAdditionID::ResearchSpeed); };
    EXPECT_EQ(speed(), 0);
    open(Libraries, 0);
    EXPECT_EQ(speed(), 0);
    update(Libraries, 5);
    EXPECT_DOUBLE_EQ(speed(), 0.1);
    // Emptying the academy has to take its share out of the boosts too, or the next player would
    // keep the 10 percent.
    researchInstituteMgr().Refresh();
    EXPECT_EQ(speed(), 0) << "another player's academy";
}

TEST_F(Academy, OrdersOnlyWhatTheServerOpened)
{
    int told = 0;
    // This subscription hides the fixture's list of the same name within the test.
    const auto heard = gViewEvent().on(event_tech_level, [&] { ++told; });
    open(InvestigateTec, 1);
    // All three are turned down before anything is sent: the first has private id 8 where the
    // record says 7, the second was never opened and the third is unknown.
    EXPECT_FALSE(researchInstituteMgr().ResearchTechnology({InvestigateTec, 8}, PM_Resources))
        << "not this one";
    EXPECT_FALSE(researchInstituteMgr().ResearchTechnology({Libraries, 0}, PM_Resources)) << "locked";
    EXPECT_FALSE(researchInstituteMgr().ResearchTechnology({4711, 0}, PM_Resources));
    EXPECT_EQ(asked(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY), 0);

    // A second order is let through before the server has answered the first, so the model sets no
    // lock of its own.
    for (int i = 0; i < 2; ++i)
        EXPECT_TRUE(researchInstituteMgr().ResearchTechnology({InvestigateTec, 7}, PM_Replace));
    const auto order = request<tutorial::TechnologyPB>(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY);
    EXPECT_EQ(order.technologyid().objectid(), InvestigateTec);
    EXPECT_EQ(order.technologyid().privateid(), 7);
    EXPECT_EQ(order.researchway(), int(PM_Replace));

    tutorial::TechnologyPB refused;
    refused.set_err(Err_Resource);
    say(CMD_TECHNOLOGY, STC_RESEARCH_TECHNOLOGY_BACK, refused);
    EXPECT_EQ(messages.size(), 1u);
    // The count is still 1 at the end, so neither the orders turned down nor the ones sent raised
    // the event; only the server's answer did.
    EXPECT_EQ(told, 1) << "the pages look again, also after a refusal";
}

TEST_F(Academy, HasTreesInWhichEverythingCanBeReached)
{
    std::set<std::int64_t> reached;
    // Passes over the whole table until one pass adds nothing. The order of the ids therefore does
    // not matter, and the loop ends because the set can only grow up to the size of the table.
    for (bool more = true; more;) {
        more = false;
        for (const std::int64_t id : TechnologyLT::TechnologyIDList()) {
            const bool open =
                std::ranges::all_of(TechnologyLT::GetUnlockCond(id, 0), [&](const IdValue &condition) {
                    const int most = TechnologyLT::GetTechnologyMaxLevel(condition.id);
                    // A highest level of 0 marks a condition that is no technology, such as 342
                    // below; there only the bound of 30 is checked. A technology must itself be
                    // reachable and have as many levels as are asked for.
                    return most == 0 ? condition.value <= 30
                                     : reached.contains(condition.id) && condition.value <= most;
                });
            more |= open && reached.insert(id).second;
        }
    }
    std::size_t count = 0;
    for (const TechTree &tree : techConfig())
        for (const std::int64_t id : tree.techIDs()) {
            SCOPED_TRACE(id);
            ++count;
            EXPECT_TRUE(reached.contains(id));
            EXPECT_NE(DescriptionLT::GetName(id), "");
            const int most = TechnologyLT::GetTechnologyMaxLevel(id);
            // At its highest level a technology must give a bonus, except those that serve to
            // unlock something and InvestigateTec, which must give none.
            EXPECT_EQ(TechnologyLT::GetResult(id, most).empty(),
                      id == InvestigateTec || SpecialIDSegmentLT::CheckObjectIDInUnlockTechID(id));
        }
    // Equal counts catch a technology that no tree shows, which the loop over the trees alone
    // would not notice.
    EXPECT_EQ(count, TechnologyLT::TechnologyIDList().size());
    EXPECT_EQ(TechnologyLT::GetTechnologyMaxLevel(342), 0);
}

TEST_F(Academy, TheTaskToResearchGivesWayToTheNextWhileThatRuns)
{
    constexpr int ResearchThem = 623401;
    tutorial::GroupTaskPB tasks;
    for (const int task : {BuildAFarm + 2, ResearchThem}) {
        tasks.add_taskgroup()->set_taskid(task);
        // Fills the group added just before; each task gets one target that is still to be met.
        tasks.mutable_taskgroup()->rbegin()->add_targetgroup()->set_targetnum(1);
    }
    ASSERT_FALSE(TaskLogic::GetNextTask());
    say(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK, tasks);
    EXPECT_EQ(TaskLogic::GetNextTask()->TaskID, ResearchThem);
    // Any running research is enough to set the research task aside, and the farm task moves up.
    // Ending it without a new level brings the research task back.
    open(SharpAxes, 0, 5, 60);
    EXPECT_EQ(TaskLogic::GetNextTask()->TaskID, BuildAFarm + 2);
    update(SharpAxes, 0);
    EXPECT_EQ(TaskLogic::GetNextTask()->TaskID, ResearchThem) << "called off";
}
