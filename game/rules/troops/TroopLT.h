#pragma once
#include "game/core/constants/troops.h"
#include "game/core/tables/TableCell.h"
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Something that strengthened troops do now and then in a battle, such as blocking a blow. "3010:0.05:0.1"
struct SpecialProperty {
    int id = 0;
    double chance = 0, bonus = 0; // shares: 0.05 is 5 %
};
bool readCell(std::string_view cell, SpecialProperty &);

// One troop or trap of a kind, at one level.
struct TroopLevel {
    std::int64_t TroopsID = 0;
    int level = 0;
    // At the first level what unlocks the kind: nothing, a technology, or fragments. Above it the fragments,
    // and perhaps slaves, that strengthen it to this level.
    PairList Cond;
    TroopType Cate{};
    PairList RecruitCond, CureCond;
    double RecruitTime = 0; // seconds
    double Upkeep = 0;      // food an hour
    std::int64_t Power = 0, Load = 0;

    double HP = 0, Attack = 0, RangeAttack = 0, SiegeAttack = 0, Range = 0;
    double Defence = 0, AttackInterval = 0, BattleSpeed = 0;
    int AtkRank = 0, DefRank = 0, HPRank = 0, SpeedRank = 0;
    PairList Inhibit;    // by TroopType: the factor of its damage against them
    PairList Resistance; // by TroopType: the share of their damage that it is spared
    std::vector<SpecialProperty> ExProperty;
};

// What unlocks a kind or strengthens it to a level.
struct TroopCond {
    std::int64_t fragment = 0, fragments = 0; // which, and how many; or a technology and its level
    std::int64_t slaves = 0;
};

// The balance of all troops and wall traps: TroopLT::GetPower(Militia, 3). Level 0 is read as 1. What is no
// kind or no level of it is logged and has no values.
struct TroopLT {
    // Troops and traps, in the table's order.
    static const std::vector<std::int64_t> &TroopIDList();
    static bool isTroop(std::int64_t id);
    // Good until the tables are read again: for one use, not for keeps.
    static const TroopLevel &GetBaseInfo(std::int64_t id, int level = 1);
    static int GetTroopTopLv(std::int64_t id);

    template <auto Value>
    struct Getter {
        const auto &operator()(std::int64_t id, int level = 1) const { return GetBaseInfo(id, level).*Value; }
    };
    static constexpr Getter<&TroopLevel::Cate> GetTroopCate{};
    static constexpr Getter<&TroopLevel::RecruitCond> GetRecruitCond{};
    static constexpr Getter<&TroopLevel::CureCond> GetCureCond{};
    static constexpr Getter<&TroopLevel::RecruitTime> GetRecruitTime{};
    static constexpr Getter<&TroopLevel::Upkeep> GetUpKeep{};
    static constexpr Getter<&TroopLevel::Power> GetPower{};
    static constexpr Getter<&TroopLevel::Load> GetLoad{};
    static constexpr Getter<&TroopLevel::Inhibit> GetInhibit{};
    static constexpr Getter<&TroopLevel::Resistance> GetResistance{};
    static constexpr Getter<&TroopLevel::ExProperty> GetTroopExProperty{};

    // A level above the top reads as the top.
    static TroopCond GetTroopCond(std::int64_t id, int level = 1);
    // Fragments unlock it, not the academy.
    static bool needsFragments(std::int64_t id);
    // One special property at a level; all 0 when the level lacks it.
    static SpecialProperty GetExProperty(std::int64_t id, int level, int property);
    // The first level that has a special property; 0 when none has.
    static int GetExPropertyLv(std::int64_t id, int property);

    // Its stars, from 1 for the plainest; and its rank, from 1 to 4, which gives its frame.
    static int GetLevel(std::int64_t id);
    static int GetRank(std::int64_t id);

    // Attack, health, ranged attack, siege attack and range, labelled in the player's language.
    struct Value {
        std::string des;
        double val = 0;
    };
    static std::vector<Value> GetTroopInfoDes(std::int64_t id, int level = 1);

    // The kinds that can be strengthened, by rank, each with its fragment.
    struct Entry {
        std::int64_t debris = 0, id = 0;
        int rank = 0;
    };
    static const std::map<int, std::vector<Entry>> &TroopManage();
    // The fragment of a kind; 0 for traps.
    static std::int64_t GetFragment(std::int64_t id);
    // What nobody can have yet: the fragments, and the kinds.
    static std::vector<std::int64_t> GetNotOpenTroops();
    static std::vector<std::int64_t> GetNotOpenTroopID();

    // Wall traps. Those that are thrown attack, the others defend.
    enum class TrapType { Attack = 1, Defence = 2 };
    static TrapType getCityTroopType(std::int64_t trap);
    // From 1 to 4; 0 for what is no trap.
    static int getCityTroopQuality(std::int64_t trap);
    // Attack, power, health and range.
    static std::vector<Value> getCityTroopInfodes(std::int64_t trap);
    struct Advantage {
        TroopType id{};
        double plus = 0, minus = 0; // the factor of its damage, and the share of theirs that it is spared
    };
    static std::vector<Advantage> getCityTroopAttackAndDefense(std::int64_t trap);
};
