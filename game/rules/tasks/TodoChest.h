#pragma once

// For the points of the day's to-do list.
struct TodoChest {
    enum State : int { Shut = 0, Claimable = 1, Claimed = 2 };
    int integral = 0; // the points that open it
    State state = Shut;
    bool operator==(const TodoChest &) const = default;
};
