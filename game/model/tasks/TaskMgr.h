#pragma once
#include "game/core/CMPEventsTrigger.h"
#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/core/tables/TableCell.h"
#include "game/model/queues/QueueOwner.h"

namespace tutorial
{
class QuestCatePB;
}

// For what a player has achieved. It gives a bonus while it works.
struct Medal {
    int achievementMedalID = 0;
    bool isSelected = false; // worn
    std::int64_t leftAcSec = 0;
};

// The player's tasks: those of the empire, of the day, of the alliance, and for being there.
class TaskMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>, public QueueOwner
{
public:
    TaskMgr();
    void Refresh() override { firstData.refreshEventsTrigger(); }

    void InitTask();
    // A category: EMPIRE_TASK, DAILY_TASK, ALLIANCE_TASK or ONLINE_TASK.
    void ReqTaskList(int category);

    // Quests of a category that wait to be started.
    int unFinishNum(int /*category*/) const { return 0; }
    // Of the day's to-do list a chest is still to be had.
    bool hasTodoChest() const { return false; }
    // The gift for being here.
    struct OnlineReward {
        std::shared_ptr<const TimeInfo> timeInfo; // until the next one
        bool canCollect = false;
    };
    OnlineReward getOnlineGift() const { return {}; }
    void ReceiveOnlineReward() {}
    // How long the player has played.
    void RequestPlayTime();
    // How far a player is on the way to the honours.
    void RequestHonorDetailList(std::int64_t playerID);

    // Where a task is done: a building and its level, or a screen.
    struct Jump {
        std::int64_t id = 0;
        int level = 0;
    };
    std::optional<Jump> GetJump(std::int64_t /*taskID*/) const { return {}; }

    // Those that are worn or work: the player's, and those of the other player who was asked for last.
    std::vector<Medal> getMyMedal() const { return {}; }
    std::vector<Medal> getOtherMedal() const { return {}; }
    void reqOtherAchievementMedal(std::int64_t /*playerID*/) {}
    // Bonuses of the medals that work, in hundredths.
    PairList GetMedalBuffList() const { return {}; }
    // How the player did so far; nothing before the server told.
    struct HallPoints {
        std::int64_t score = 0;
        int ranking = 0;
    };
    std::optional<HallPoints> getMyHallPointInfo() const { return {}; }

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override { return {}; }

private:
    void empireTasksArrived();
    void questsArrived(const tutorial::QuestCatePB &);

    CMPEventsTrigger<int> firstData; // by category
};

TaskMgr &taskMgr();
