#pragma once

// The weakest chest to be won in battle. The green, blue and purple ones follow it, and ten further on those
// of the next rank.
inline constexpr int PlainChest = 133011;

// How far a chest won in battle is.
enum class DorpChestsState {
    empty = 1,
    not_open = 2,
    opening = 3,
    can_open = 4,
};

// What the player does with a chest.
enum class ChestsType {
    Free = 0,
    Integral = 1,
    GetDrop = 2,
    ActiveDrop = 3,
    AtOnceOpen = 4,
};

// Whether the place of a chest can be used.
enum class ChestsLockType {
    LOCK = 0,
    OPEN = 1,
    STAGING = 2,
    TIMEOUT = 3,
};
