#pragma once
#include "game/core/constants/heroes.h"
#include "game/core/tables/TableCell.h"
#include <cstdint>
#include <optional>
#include <vector>

// One level of a skill. Level 0 only tells what opens the skill.
struct HeroSkillRow {
    std::int64_t Index = 0;
    int Lv = 0;
    PairList UnlockCond, ResearchCond;
    PairList Result;                              // the whole bonus at this level
    City_Position Cate = City_Position::Civilian; // the post at which it counts
};

// What the kinds of heroes are like, what they can learn, and how much experience their levels take. No
// question fails: what the tables don't know has no values. Rows are good for one use, not for keeps.
struct HeroLT {
    // A HeroQuality; green for unknown kinds and shards.
    static int GetHeroQuality(std::int64_t kind);
    static int GetDebrisQuality(std::int64_t shard);
    static std::optional<std::int64_t> GetHeroDebris(std::int64_t kind);
    // The kinds that a shard may call, in the table's order.
    static std::vector<std::int64_t> GetHeroesOfDebris(std::int64_t shard);
    // Each shard of a quality once, with the first kind that it calls.
    struct Shard {
        std::int64_t debris = 0, id = 0;
        int rank = 1;
    };
    static std::vector<Shard> HeroManage(int quality);

    // A property of HeroBasePropID: its base, what each level adds, and the bonus of the star.
    static double GetHeroBaseProp(std::int64_t kind, int lv, int property, int star);
    static double GetHeroBase(std::int64_t kind, int property, int star);
    static double GetHeroGrow(std::int64_t kind, int property);
    static double GetHeroGrowRate(std::int64_t kind, int star);

    struct Talent {
        std::int64_t talent = 0;
        int star = 0; // that brings it
    };
    static std::vector<Talent> GetHeroTalentID(std::int64_t kind);
    // 0 when that star brings none.
    static std::int64_t GetHeroTalentIDByStar(std::int64_t kind, int star);
    static const PairList &GetHeroTalentEffect(std::int64_t talent);
    // Whether it does anything for a hero at this post.
    static bool talentCountsAt(std::int64_t talent, City_Position);

    // Of all three trees.
    static std::vector<std::int64_t> GetHeroSkillList();
    static const HeroSkillRow *GetHeroSkill(std::int64_t skill, int lv);
    static int GetHeroSkillMaxLv(std::int64_t skill);
    static const PairList &GetHeroSkillResult(std::int64_t skill, int lv);
    // What a level costs and needs, together.
    static PairList GetHeroSkillResearchCond(std::int64_t skill, int lv);

    // The highest level that a castle of this level allows.
    static int levelCap(int castleLv);
    // From a level to the next, and what the next brings; nothing from the last level on.
    static std::int64_t GetHeroExp(int lv);
    static PairList GetHeroReward(int lv);
    // From the first level to the beginning of this one, and to its end.
    static std::int64_t GetHeroExpByLv(int lv);
    static std::int64_t HeroExpCumulative(int lv);
    // The level of so much experience since the first; at most the last one that has an end.
    static int GetHeroLv(std::int64_t experience);
    // What heroes of these levels leave behind when they are given up.
    static std::int64_t GetHeroExpCumulative(const std::vector<int> &levels);
};
