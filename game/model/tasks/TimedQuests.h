#pragma once
#include "game/core/ObjectId.h"
#include "game/core/SharedTime.h"
#include "game/core/net/CmdPB.h"
#include "game/model/queues/QueueOwner.h"
#include "game/model/tasks/TaskItem.h"
#include "proto/QuestPB.fwd.h"
#include <map>
#include <memory>
#include <vector>

struct Quest {
    ObjectId id;
    TaskStates state = TaskStates::Waitting;
    int color = 0; // of Colors; 0 for none
    bool operator==(const Quest &) const = default;
};

// The quests of one category.
struct QuestList {
    std::vector<Quest> TaskList;        // those that run or are done first
    int finishNum = 0, unFinishNum = 0; // done, and not begun
    TimeInfo refreshTime;               // until others come
    // Of the one that runs, shared with every bar.
    SharedTime timeInfo;

    bool isRunning() const { return timeInfo->interval > 0; }
    bool operator==(const QuestList &) const = default;
};

// Quests that want nothing but time: those of the day (DAILY_TASK), those of the alliance (ALLIANCE_TASK),
// and the gift for being here (ONLINE_TASK).
class TimedQuests : public CmdHandler, public QueueOwner, public virtual TaskEvents
{
public:
    // Nothing before the server has told.
    const QuestList *GetQuestList(int category) const;
    int unFinishNum(int category) const;
    // VIP finishes quests of the category at once.
    static bool canAutoComplete(int category);
    // What the player can do with it, his VIP right included.
    static TaskStates stateOf(const Quest &);

    void StartTask(ObjectId quest);
    void AutoFinishTask(ObjectId quest);
    // Other quests for an item; at once, the item is bought with gold.
    void RefreshTaskList(int category, bool isAtonce = false);

    struct OnlineReward {
        std::shared_ptr<const TimeInfo> timeInfo; // until the next one
        bool canCollect = false;
    };
    OnlineReward getOnlineGift() const;
    void ReceiveOnlineReward();

    std::vector<QueueOrder> GetQueueOrders(QueueType) const override;
    void UpdateTimeQueue(const TimeInfo &) override;

protected:
    TimedQuests();
    ~TimedQuests() = default;
    void forget() { lists.clear(); }
    void askForQuests(int category);
    void claimQuest(ObjectId quest);
    virtual void InitCompleteNotice(int category) = 0;

private:
    void reqTaskListRsp(const tutorial::QuestCatePB &);
    void StartTaskRsp(const tutorial::QuestCatePB &);
    void GetTaskRewardRsp(const tutorial::QuestCatePB &);
    void refreshDailyRsp(const tutorial::QuestCatePB &);
    void refreshAllianceRsp(const tutorial::QuestCatePB &);
    void refreshed(const tutorial::QuestCatePB &, const char *refusal);
    void autoCompleteRsp(const tutorial::QuestPB &);
    void TaskFinishRsp(const tutorial::QuestCatePB &);
    void AutoFinishRsp(const tutorial::QuestCatePB &);
    void UpdateTaskList(const tutorial::QuestCatePB &);
    bool setTime(int category, const TimeInfo &);

    std::map<int, QuestList> lists;
};

// "A quest of the day is done", or one of another category.
void toastFinished(int category);
