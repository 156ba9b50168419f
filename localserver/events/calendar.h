#pragma once
#include "game/rules/events/PointEvent.h"
#include "localserver/World.h"
#include <map>
#include <optional>
#include <vector>

class TableReader;

// The classes that only the server tells apart.
inline constexpr EventClass DailyEvent{3}, AllianceEvent{4}, BoxFestival{5}, VipDraws{9};

// A point event that comes again and again. Days count from the kingdom's founding.
struct EventPlan {
    int activityID = 0;
    EventClass Class{};
    int FirstDay = 0, Days = 1, Every = 1;
    std::vector<int> EventList;               // its tasks
    std::int64_t Usual = 0;                   // what an ordinary player earns in it
    std::map<std::int64_t, PairList> rewards; // by the points that they take

    void read(TableReader &);
};
const EventPlan *findPlan(int activityID);

struct RunningEvent {
    std::int64_t id = 0, end = 0;
    const EventPlan &plan;
};
std::vector<RunningEvent> runningEvents(const World &);
std::optional<RunningEvent> runningEvent(const World &, EventClass);

// The first is 0.
std::int64_t kingdomDay(const World &);
std::int64_t beginOfDay(const World &, std::int64_t day);
