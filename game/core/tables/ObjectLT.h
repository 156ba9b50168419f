#pragma once
#include "game/core/tables/TableCell.h"
#include <cstdint>
#include <map>
#include <optional>
#include <string_view>
#include <vector>

// One thing that using an object gives: "350:2000", or "75011:1:0.2" for a chance of one in five.
struct ObjectResult {
    std::int64_t key = 0;
    double value = 0, rate = 1;
    bool operator==(const ObjectResult &) const = default;
};
bool readCell(std::string_view cell, ObjectResult &);
PairList thingsIn(const std::vector<ObjectResult> &);

// What the player's items do. An id that is no such item is logged and answered with nothing.
struct ObjectLT {
    // What using it needs, such as a castle level.
    static PairList GetCond(std::int64_t ObjectID);
    // What it gives; the seconds of a speed-up are the value of its first entry.
    static std::vector<ObjectResult> GetResult(std::int64_t ObjectID);

    // Boosts: their bonuses by id, how long they last in seconds, and what each level of an alliance's
    // technology adds.
    static std::map<std::int64_t, double> GetBuffResult(std::int64_t ObjectID);
    static std::optional<std::int64_t> GetNeedTime(std::int64_t ObjectID);
    static std::optional<double> GetRatio(std::int64_t ObjectID);

    // All speed-ups with the seconds they take off a wait.
    static std::map<std::int64_t, std::int64_t> GetSpeedUps();
};
