#pragma once
#include "game/core/constants/settings.h"
#include "game/model/queues/QueueOwner.h"
#include <optional>
#include <string>
#include <vector>

// Something under way as the player sees it: in the list of running times, on the pages and in the phone's
// notices. Its time goes on counting after the record was made.
struct QueueRecord : QueueOrder {
    QueueType queueType = NoDefineQue;
    std::vector<std::string> Desc; // what is done, and to what
    bool isFree = false;           // can be finished now for nothing
    bool isHelp = false;           // the alliance can be asked for help

    bool needPush = false; // the phone says when it is done
    std::string pushDesc, key;
    PushType pushType = PushCommon;
};

struct QueueLogic {
    static std::vector<QueueRecord> GetTimeQueue(QueueType);
    static std::optional<QueueRecord> GetTimeQueue(QueueType, std::int64_t timeID);
    // Nothing of this type is under way.
    static bool CheckQueue(QueueType);
    // For the list of running times: what can be finished for nothing, what the alliance can help with, then
    // the rest, each with the latest first.
    static std::vector<QueueRecord> GetAllTimeQueue();

    static bool CheckQueueIsFree(const TimeInfo &);
    // The time from which on it can be finished for nothing, in seconds.
    static std::int64_t GetFreeTime(const TimeInfo &);
    static bool CheckQueueIsHelp(const TimeInfo &);
};
