#pragma once
#include "game/core/constants/chests.h"
#include <cstdint>
#include <optional>

// A slot for a chest that was won in battle, as it stands at one moment.
struct DropChest {
    static constexpr int Slots = 8, PermanentSlots = 4;
    static constexpr std::int64_t Permanent = -1;

    std::int64_t chestID = 0;   // 0: the slot is empty
    std::int64_t countdown = 0; // seconds until it opens
    bool isActivate = false;    // they run
    bool isUnlock = false;      // the slot is the player's, for good or for a while
    // Seconds until a bought slot locks again, or until the chest that waits in a locked one is lost.
    std::int64_t slotCountDown = 0;

    bool operator==(const DropChest &) const = default;
    DorpChestsState state() const;
    // Nothing for a permanent slot.
    std::optional<ChestsLockType> lockState() const;
    // Gold that opens the chest at once.
    std::int64_t instantPrice() const;

    // From 1 (white) to 4 (purple), and from 1 to 11.
    static int qualityOf(std::int64_t chestID) { return int(chestID % 10); }
    static int gradeOf(std::int64_t chestID) { return int(chestID / 10 % 100); }
    // Gold for an extra slot; slots count from 1.
    static std::int64_t slotPrice(int slot);
};
