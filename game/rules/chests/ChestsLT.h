#pragma once
#include <cstdint>
#include <optional>
#include <vector>

// What the ranks of chests are like: who leaves them, and what fills the points chest.
struct ChestsLT {
    struct Levels {
        int min = 0, max = 0;
        bool holds(std::int64_t level) const { return min <= level && level <= max; }
    };
    static int GetChestsAllRankLen();
    // The rivals' castles, and the monsters, that leave chests of this rank.
    static std::optional<Levels> GetPVPLV(int rank);
    static std::optional<Levels> GetPVELV(int rank);
    // The rank's four chests, the plainest first.
    static std::vector<std::int64_t> GetBoxID(int rank);
    // Those that a monster of this level may leave.
    static std::vector<std::int64_t> chestsOfMonster(int level);

    // At these levels of the heroes' altar, the points chest takes so many points.
    struct Band {
        Levels HeroTowerLV;
        int Integral = 0;
    };
    static std::optional<Band> GetLvAndIntegral(int rank);
    static int GetIntegral(std::int64_t altarLevel);
};
