#pragma once
#include <algorithm>
#include <cstdint>
#include <string_view>

// What a task wants of the player. Each kind says what its two ids mean; 0 stands for any.
enum class TaskClass {
    KILL_MONSTER = 0, // ; the lowest level that counts
    COLLECT_GOOD = 1, // the resource, harvested in the city
    FINISH_COUNT = 2, // what is done; what it is done to
    EVENT_LEVEL = 3,  // ; the building, technology or value that reaches the level
    EVENT_UNLOCK = 4, // ; what is opened
    PICK_RES = 5,     // the resource, gathered on the map
    GRAB_RES = 6,     // the resource, plundered
    CURE_ARMY = 7,
    PRODUCE_ARMY = 8, // the TroopType
    PRODUCE_TRAP = 9,
    KILL_ARMY = 10,
    BUILDING_COUNT = 11, // the kind of building; its lowest level
    TAVERN_LOTTERY = 23, // the BuyHeroType
};

// The taskType of those tasks that aren't ordinary ones of the empire.
struct TaskType {
    enum : int { Achievement = 4, ToDo = 600, Uncounted = 700 };
};

struct TaskTarget {
    TaskClass targetClass = TaskClass::KILL_MONSTER;
    int targetID = 0, targetOtherID = 0;
    std::int64_t targetNum = 0, targetFinishNum = 0;

    bool isMet() const { return targetFinishNum >= targetNum; }
    // 0 without a goal, and beyond 1 for who has done more than was asked.
    double ratio() const { return targetNum > 0 ? double(targetFinishNum) / double(targetNum) : 0; }
    bool operator==(const TaskTarget &) const = default;
    double percent() const { return 100 * std::clamp(ratio(), 0.0, 1.0); }
};

// In a table: "3=0=20000=2", the kind, both ids and the amount.
bool readCell(std::string_view cell, TaskTarget &);
