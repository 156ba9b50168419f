#pragma once
#include <cstdint>

class Sprite;

// How the monsters of the map move. Each kind's pictures are gathered once and serve all of its kind.
struct MonsterAnimationManager {
    enum class State { idle, attack, fall };

    // Monsters that look alike share the number that their pictures and their voice are named by.
    static std::int64_t artOf(std::int64_t blockID);
    static bool isMonster(std::int64_t artID);
    // For ever, from any of its frames, so that neighbours don't breathe as one; a fall ends on the ground.
    // False, and nothing changes, when the kind has no such movement.
    static bool playMonsterAnimation(Sprite &, std::int64_t artID, State, bool flipped = false);
    // When the map goes.
    static void cleanAnimaiton();
};
