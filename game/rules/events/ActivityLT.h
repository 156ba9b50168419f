#pragma once
#include "game/core/constants/events.h"
#include "game/core/tables/TableCell.h"
#include <string>
#include <vector>

class TableReader;

// A way to earn points in an event.
struct SoloEventRow {
    int TaskID = 0;
    // "kind=subject=level=count": so many of a deed, about this subject (0: any) and of at least this level.
    int kind = 0, level = 0;
    std::int64_t subject = 0, count = 1;
    std::int64_t points = 0; // each time

    void read(TableReader &);
};

// A stage of the event for new players.
struct NewEventRow {
    int ID = 0;
    NewActivityType Type = NewEvent_No;
    int from = 0, to = 0; // its number, or its band of places
    std::int64_t Value = 0;
    PairList Reward;

    void read(TableReader &);
};

// The tables of the events.
struct ActivityLT {
    // Nothing for an unknown task.
    static const SoloEventRow *SoloEvent(int TaskID);
    // By their ids, and so by their thresholds.
    static std::vector<NewEventRow> GetNewEventRewardByType(NewActivityType);
    static const NewEventRow *newEventStage(int id);
};
