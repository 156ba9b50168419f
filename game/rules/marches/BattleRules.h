#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectCount.h"
#include <cstdint>
#include <functional>

class Realm;
struct WorldTileRow;

// What holds for everybody's marches.
struct BattleRules {
    // What an army's owner and its hero add to a bonus.
    using Bonuses = std::function<double(int bonus)>;

    // In tiles, rounded up.
    static std::int64_t GetDistance(MapPoint, MapPoint);
    // In seconds, at least 1, to a tile of that object category. The kingdom's own people have no realm.
    static double moveTime(const Realm *, const Bonuses &, MapPoint from, MapPoint to, BattleQueue_Cate,
                           std::int64_t category);
    // The most troops, given those that the castle alone lets out; rounded down.
    static std::int64_t marchSize(const Bonuses &, std::int64_t castle);
    struct Boosted {
        double total = 0, base = 0; // with the bonuses and without
    };
    static Boosted load(const Bonuses &, const ObjectCounts &);
    // An hour.
    static Boosted gatherSpeed(const Bonuses &, std::int64_t blockID);

    // Of a monster that nobody has wounded.
    static std::int64_t packPower(const WorldTileRow &monster);
    // What a troop's power is worth against a pack, which easily overruns siege engines.
    static double huntingPower(std::int64_t troop, int level);
    // The hunters' share of the pack's power: below the one most are beaten, from the other on all win. In
    // between, it depends on who meets whom.
    static constexpr double LikelyDefeat = 0.9, CertainVictory = 2;
};
