#pragma once
#include "game/core/TimeInfo.h"
#include <memory>

// A running time as its owner keeps it: one record, which every bar and list shares, and into which is
// written what the server changes. Two are equal when they tell the same time, so what holds one compares by
// `= default`.
struct SharedTime : std::shared_ptr<TimeInfo> {
    SharedTime(const TimeInfo &time = {}) : shared_ptr(std::make_shared<TimeInfo>(time)) {}
    bool operator==(const SharedTime &other) const { return **this == *other; }
};
