#pragma once
#include "game/core/ObjectId.h"
#include "game/core/SharedTime.h"
#include "game/core/ViewEvent.h"
#include "proto/PrisonPB.fwd.h"
#include <vector>

// A hero of another player, held in the city's prison.
struct Prisoner {
    int index = 0; // by which the server knows it
    ObjectId heroID;
    int heroLv = 0, heroStartLv = 0;
    std::int64_t playerID = 0; // whose hero it is
    ObjectId cityID;
    bool blackmail = false; // a ransom has been asked for
    std::int64_t blackmailmoney = 0;
    SharedTime executedTime, releaseTime; // until it may be executed, and until it goes free

    bool operator==(const Prisoner &) const = default;
};

struct PrisonerTime {
    Prisoner data;
};
inline constexpr ViewEvent<PrisonerTime> event_prion_refresh_time;

struct PrisonData {
    PrisonData() = default;
    explicit PrisonData(const tutorial::PrisonDataPB &);

    // While it runs, the city enjoys what the altar gives for an execution.
    SharedTime timeInfo;
    std::vector<Prisoner> prisoners;

    bool operator==(const PrisonData &) const = default;
};
