#pragma once
#include <cstdint>
#include <string>

class Node;

// What a tip is about: a building, an item, a button. While a tip is shown, others about the same thing are
// dropped.
struct TipSource {
    std::int64_t ObjectID = 0, PrivateID = 0;
    bool operator==(const TipSource &) const = default;
};

// A few words in the middle of the screen: why something isn't possible yet, or that it worked. They leave
// after two seconds. There is one tip at a time; a new one takes its place.
//   popUnlockTip(i18n("hero_position_exchange"));
void popUnlockTip(const std::string &text);
void popUnlockTip(const std::string &text, TipSource);
// Something else that explains for a moment takes its place, until the next tip.
void replaceUnlockTip(Node &);
// At once, with the window over which it lies. One that nobody has seen yet stays.
void stopUnlockTip();
