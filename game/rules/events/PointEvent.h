#pragma once
#include "game/core/ObjectCount.h"
#include "game/core/TimeInfo.h"
#include "proto/GameTask.fwd.h"
#include <vector>

// The digit that leads an event's id. Events of any other class are ordinary ones.
enum class EventClass {
    MonsterFestival = 1,
    WithoutLastRanking = 2,
    RechargeGiveBack = 7, // shown on the recharge pages only
    RechargeRanking = 8,
};
inline constexpr std::int64_t EventIDsPerClass = 100'000'000;
inline EventClass eventClassOf(std::int64_t actID)
{
    return EventClass(actID / EventIDsPerClass);
}
// The text that names an event of the player's own.
const char *titleOf(EventClass);

// For some time, deeds bring points, and points bring rewards or festival boxes.
struct PointEvent {
    explicit PointEvent(const tutorial::ActivityEventPB &);

    struct Task {
        int TaskID = 0;
        std::int64_t targetNum = 0;
        bool operator==(const Task &) const = default;
    };
    struct Milestone {
        std::int64_t activation = 0; // the points that it takes
        bool IsClaimed = false;
        ObjectCounts reward;
        bool operator==(const Milestone &) const = default;
    };

    std::int64_t actID = 0, activation = 0; // its points so far
    TimeInfo time;
    std::vector<Task> taskGroup;
    std::vector<Milestone> claimPrizeGroup; // the lowest first

    // Of a festival with boxes.
    std::int64_t eachIntegral = 0, totalIntegral = 0;
    struct BoxPrize {
        ObjectCount prize;
        double chance = 0;
        bool operator==(const BoxPrize &) const = default;
    };
    std::vector<BoxPrize> festivalReward; // the rarest first
    std::int64_t openChance() const { return eachIntegral > 0 ? activation / eachIntegral : 0; }

    EventClass eventClass() const { return eventClassOf(actID); }
    std::int64_t remaining() const { return time.remaining(); }
    bool operator==(const PointEvent &) const = default;
};
