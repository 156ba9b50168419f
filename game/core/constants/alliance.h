#pragma once

// How far a technology of the alliance is.
enum class allianceSienceState {
    activity = 1,
    inactive = 2,
    lock = 3,
    activity_long = 4,
};

// What the alliance pays its members for.
enum class alliancePayType {
    loginType = 1,
    contributionType = 2,
};
