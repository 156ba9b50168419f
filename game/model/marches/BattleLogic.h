#pragma once
#include "game/core/ObjectCount.h"
#include "game/core/ObjectId.h"
#include "game/rules/marches/BattleRules.h"
#include <optional>
#include <string>
#include <vector>

// Why an army may not set out.
enum class MarchRefusal { None, TooFar, SameAlliance, OtherProtection, MyProtection };

// The rules of marches: how long they take, whether they may go, how many may march, what they carry and how
// fast they gather. A hero of {} is none, and adds no bonus.
struct BattleLogic : BattleRules {
    // In seconds, from the player's city unless a start is named. Without the target's object category the
    // map is asked for it.
    static double GetMoveTime(ObjectId hero, MapPoint target, BattleQueue_Cate,
                              std::optional<std::int64_t> category = {}, std::optional<MapPoint> start = {});

    static MarchRefusal CheckCanBattle(MapPoint target, BattleQueue_Cate);
    static std::string refusalText(MarchRefusal);
    // It isn't too far, even without a hero.
    static bool CheckMoveTime(MapPoint target, BattleQueue_Cate);
    // It doesn't belong to the player's alliance.
    static bool CheckAlliance(MapPoint target);
    // A peace shield is in the way: the target's, or the player's own.
    static bool CheckOtherProtection(MapPoint target);
    static bool CheckMyProtection(MapPoint target, BattleQueue_Cate);

    // The troops that the hero can lead, rounded down.
    static std::int64_t GetCurCityBattlePeopleLimit(ObjectId hero = {});
    static Boosted GetArmyLoadLimit(ObjectId hero, const ObjectCounts &);
    // An hour.
    static Boosted GetResourceGatherSpeed(std::int64_t blockID, ObjectId hero);

    // The commanders who are at home, the best first; and the one of the highest level.
    static std::vector<ObjectId> GetCurCityIdleHeroList();
    static std::optional<ObjectId> GetMaxLvHero();
    // The troops that are at home, the strongest first.
    static ObjectCounts GetCutCityIdleTroop();
    // What of these troops is still at home and within the limit.
    static ObjectCounts stillPossible(ObjectCounts, std::int64_t limit);
    static std::int64_t GetArmyPeopleyCount(const ObjectCounts &);

    // The strongest of them, up to the limit.
    static ObjectCounts GetMaxArmy(std::int64_t limit);
    // What a page offers by itself: the army that marched last if all of it is at home and fits, else the
    // strongest.
    static ObjectCounts GetAutoArmy(std::int64_t limit);
    // An army that fills the room of a rally or an embassy is forgotten: others had to stay at home.
    static void UpdateHistoryArmyList(ObjectCounts, std::optional<std::int64_t> room = {});

    // Came with the game's design; nothing depends on it today.
    static const ObjectCounts &getHistoryArmyList();
};
