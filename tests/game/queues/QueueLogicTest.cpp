/*
 * Checks how QueueLogic gathers the running queues from their owner and how the server's answers
 * find their way back to it. City stands in for the managers: it hands out the orders a test has
 * put into it and notes the last id it was told to update or remove. Nobody passes it to
 * QueueLogic, so it is known through its QueueOwner base alone and has to exist before the first
 * call.
 */
#include "game/model/queues/QueueLogic.h"
#include "engine/files/Files.h"
#include "engine/time/Scheduler.h"
#include "game/core/screens.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "proto/TimeInfoPB.pb.h"
#include "support/GameTest.h"
#include <memory>
#include <string>
#include <vector>

namespace
{
// Goes through the protobuf message, so the TimeInfo is built as from a server's answer. Tests
// that don't look at the order of beginning leave begin empty.
std::shared_ptr<TimeInfo> timeOf(QueueType type, std::int64_t timeID, std::int64_t seconds,
                                 const char *begin = "")
{
    tutorial::TimeInfoPB time;
    time.set_timeid(timeID);
    time.set_queuecate(int(type));
    time.set_remaining(seconds);
    time.set_begintime(begin);
    return std::make_shared<TimeInfo>(time);
}

// Owns every queue, as a manager of its feature would.
struct City : QueueOwner {
    City() : QueueOwner{BuildingProQue, TechProQue, ArmyProQue, TrapProQue, DustQue, MarchQue} {}

    std::vector<QueueOrder> GetQueueOrders(QueueType type) const override
    {
        std::vector<QueueOrder> found;
        for (const QueueOrder &order : orders)
            if (order.timeInfo->queueCate == type)
                found.push_back(order);
        return found;
    }
    void UpdateTimeQueue(const TimeInfo &time) override { updated = time.timeID; }
    void RemoveTimeQueue(std::int64_t timeID, QueueType) override { removed = timeID; }

    std::vector<QueueOrder> orders;
    // 0 means that the owner hasn't been called; the tests therefore use other ids.
    std::int64_t updated = 0, removed = 0;
};
}

TEST(QueueLogic, ListsTheLatestFirstAndLeavesOutWhatIsOver)
{
    files().setSearchFolders({ASSETS});
    scheduler().setUnixTime(1'000'000);
    City city;
    // Order 4 has no time left and 5 is a DustQue, so neither is listed. 6 began first of all but
    // has a single second left, which puts it in front; the others follow from the latest
    // beginning to the earliest: 2 at 14:00, 3 at 13:00, 1 at 12:00.
    city.orders = {{.timeInfo = timeOf(BuildingProQue, 1, 500, "2026-05-01 12:00:00")},
                   {.timeInfo = timeOf(ArmyProQue, 2, 500, "2026-05-01 14:00:00")},
                   {.timeInfo = timeOf(TechProQue, 3, 500, "2026-05-01 13:00:00")},
                   {.timeInfo = timeOf(TechProQue, 4, 0, "2026-05-01 15:00:00")},
                   {.timeInfo = timeOf(DustQue, 5, 500, "2026-05-01 16:00:00")},
                   {.timeInfo = timeOf(BuildingProQue, 6, 1, "2026-05-01 11:00:00")}};
    std::vector<std::int64_t> listed;
    for (const QueueRecord &record : QueueLogic::GetAllTimeQueue())
        listed.push_back(record.timeInfo->timeID);
    EXPECT_EQ(listed, (std::vector<std::int64_t>{6, 2, 3, 1})) << "what can be ended for free first";
    // No order is of type CureProQue, so that queue is free. Order 5 occupies DustQue even though
    // the list leaves it out.
    EXPECT_TRUE(QueueLogic::CheckQueue(CureProQue));
    EXPECT_FALSE(QueueLogic::CheckQueue(DustQue));
}

TEST(QueueLogic, GivesTheServersAnswersToTheOwner)
{
    City city;
    // Both orders have the id 8 and differ in their type. The speed-up below names the type as
    // well, the cancellation only the id.
    city.orders = {{.timeInfo = timeOf(MarchQue, 8, 500)}, {.timeInfo = timeOf(TrapProQue, 8, 500)}};
    // Called for its effect alone: the manager has to exist before the first answer arrives.
    timeQueueMgr();
    std::string refused;
    screens().showMessage = [&](const MessageBox &box) { refused = box.content; };

    tutorial::SpeedUpPB faster;
    faster.mutable_timeinfo()->set_timeid(8);
    faster.mutable_timeinfo()->set_queuecate(int(TrapProQue));
    serverSays(CMD_TIMEUPDATE_MODULE, STC_TIME_SPEED_UP_BACK, faster);
    EXPECT_EQ(city.updated, 8);

    tutorial::TimeInfoPB cancelled;
    cancelled.set_timeid(8);
    // With an error the answer leads to a message and the owner keeps its queue; the same answer
    // without one removes it.
    cancelled.set_err(4711);
    serverSays(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, cancelled);
    EXPECT_EQ(refused, "errcode=4711");
    EXPECT_EQ(city.removed, 0);
    cancelled.clear_err();
    serverSays(CMD_TIMEUPDATE_MODULE, STC_TIME_CANCEL_BACK, cancelled);
    EXPECT_EQ(city.removed, 8);
}
