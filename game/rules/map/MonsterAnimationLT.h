#pragma once
#include <cstdint>

class TableReader;

// Which of its numbered pictures show a monster at rest, and which when it strikes.
struct MonsterFrames {
    std::int64_t MonsterID = 0;
    int IdleBegin = 0, IdleNumber = 0, AttackBegin = 0, AttackNumber = 0;

    void read(TableReader &);
};

struct MonsterAnimationLT {
    // Nothing for what isn't drawn as a monster.
    static const MonsterFrames *frames(std::int64_t artID);
};
