#pragma once
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/skills.h"
#include "proto/StoreHouse.pb.h"
#include <vector>

// A hero as the server would tell of it, for sample pages, tests and the benchmark.
struct SampleHero {
    ObjectId id;
    int lv = 1, star = 1;
    City_Position post = City_Position::Civilian;
    HeroState state = HeroState::Idle;
    std::vector<std::pair<int, int>> skills = {
        {BattleCry, 0}, {DrillYard, 0}, {Foreman, 0}}; // that are open, with levels
    int skillPoint = 0;
    std::int64_t exp = 0, ransom = 0;

    // Who holds it, when it is captured.
    static constexpr std::int64_t Captor = 101;

    tutorial::StoreItemPB entry() const;
    // The player has it from now on, at its post.
    void give() const;
};
