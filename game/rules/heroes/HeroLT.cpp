/*
 * Reads the hero tables into three lookups and answers questions from them: kinds with their
 * properties and stars, abilities with skills and talents, and levels with experience and rewards.
 * While reading, it checks ids and the order of rows, because later questions use a skill's or
 * hero's level directly as an index. Kinds name their fragments and not the other way round, so
 * questions about a fragment go through all kinds in the table's order. Experience is kept as a
 * running sum, from which both the need of a level and the level of an experience are found.
 */
#include "game/rules/heroes/HeroLT.h"
#include "engine/base/find.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/goods/CostRules.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/rules/heroes/heroRules.h"
#include <algorithm>
#include <array>
#include <map>
#include <unordered_map>

namespace
{
using Properties = std::array<double, std::size(heroProperties)>;

void readProperties(TableReader &cell, const char *ending, Properties &values)
{
    // The place in heroProperties decides both the column and the place in values, on which
    // valueOf relies.
    for (std::size_t i = 0; i < values.size(); ++i)
        cell(heroProperties[i].column + std::string(ending), values[i]);
}

double valueOf(const Properties &values, int property)
{
    // Ids must follow one another from HeroBasePropID[0] on, in the order of heroProperties. An id
    // below the first wraps round to a huge number, so the one check catches both ends.
    const auto place = std::size_t(property - HeroBasePropID[0]);
    return place < values.size() ? values[place] : 0;
}

// A hero's kind, gathered from three tables: the attributes give the base, talents and fragment,
// the other two fill grow and starBonus. Star 1 is at index 0 in both star arrays.
struct Kind {
    std::int64_t Id = 0, Debris = 0;
    int Quality = int(HeroQuality::GREEN);
    Properties base{}, grow{};
    std::array<Properties, MaxStarNum> starBonus{};
    std::array<std::optional<std::int64_t>, MaxStarNum> talents;

    void read(TableReader &cell)
    {
        constexpr const char *talentColumns[] = {"OneStarSkill", "TwoStarSkill", "ThreeStarSkill",
                                                 "FourStarSkill", "FiveStarSkill"};
        cell("Id", Id).once()("Quality", Quality)("Debris", Debris);
        readProperties(cell, "Addition", base);
        for (std::size_t star = 0; star < talents.size(); ++star)
            cell(talentColumns[star], talents[star]);
        expectCategory(cell, "Id", Id, {HERO});
        expectCategory(cell, "Debris", Debris, {HERO_PIECE});
    }
};

struct Kinds {
    std::unordered_map<std::int64_t, Kind> byId;
    // Kept beside the map, which has no order of its own: the first or last kind of a fragment
    // depends on it.
    std::vector<std::int64_t> ids; // in the table's order

    Kinds()
    {
        for (const Kind &kind : readTable<Kind>("L_HeroAttribute")) {
            byId[kind.Id] = kind;
            ids.push_back(kind.Id);
        }
        // The attributes must be read before this, since kindOf accepts only ids that are already
        // in byId.
        for (TableReader cell("L_HeroGrow"); cell.next();) {
            Kind &kind = kindOf(cell);
            readProperties(cell.once(), "Grow", kind.grow);
        }
        for (TableReader cell("L_HeroStarAttribute"); cell.next();) {
            Kind &kind = kindOf(cell);
            int star = 0;
            cell("Lv", star).once();
            // Checked before star - 1 becomes an index into starBonus.
            if (star < 1 || star > MaxStarNum)
                cell.mistake("Lv: is no star");
            readProperties(cell, "Grow", kind.starBonus[star - 1]);
        }
    }

    Kind &kindOf(TableReader &cell)
    {
        std::int64_t id = 0;
        cell("Id", id);
        if (!byId.contains(id))
            cell.mistake("Id: is no hero of L_HeroAttribute");
        return byId[id];
    }
};
const Lookup<Kinds> kinds;

struct Abilities {
    std::map<std::int64_t, std::vector<HeroSkillRow>> skills; // by level
    std::unordered_map<std::int64_t, PairList> talents;

    Abilities()
    {
        for (TableReader cell("L_HeroSkill"); cell.next();) {
            HeroSkillRow row;
            cell("Index", row.Index)("Lv", row.Lv)("UnlockCond", row.UnlockCond);
            cell.maybe("ResearchCond", row.ResearchCond).maybe("Result", row.Result)("Cate", row.Cate);
            expectCategory(cell, "Index", row.Index, {HERO_TECH});
            // Levels of a skill must come in turn from 0, so that a row's index is its level;
            // GetHeroSkill looks rows up that way.
            cell.expectTurn("Lv", row.Lv, std::ssize(skills[row.Index]));
            skills[row.Index].push_back(row);
        }
        for (TableReader cell("L_ExHeroSkill"); cell.next();) {
            std::int64_t id = 0;
            cell("Id", id).once()("Effect", talents[id]);
        }
    }
};
const Lookup<Abilities> abilities;

struct Levels {
    // Starts with an entry for level 0, as rewards does, so that a level is its own index in both.
    // Needs of 100 and 250 give 0, 100, 350.
    std::vector<std::int64_t> ends{0}; // the experience at the end of each level, from level 0
    std::vector<PairList> rewards{{}};

    Levels()
    {
        for (TableReader cell("L_HeroExp"); cell.next();) {
            std::int64_t level = 0, need = 0;
            // The new reward entry is made while its row is read, which keeps rewards as long as
            // ends.
            cell("HeroLv", level).positive("Exp", need)("Reward", rewards.emplace_back());
            cell.expectTurn("HeroLv", level, std::ssize(ends));
            ends.push_back(ends.back() + need);
        }
    }

    int last() const { return int(ends.size()) - 1; }
    // Level 0 is left out, because GetHeroExp also reads the entry before the level.
    bool has(int level) const { return level >= 1 && level <= last(); }
};
const Lookup<Levels> levels;

const Kind *find(std::int64_t kind)
{
    return findIn(kinds->byId, kind);
}

// Lives as long as the program, so that GetHeroSkillResult can return a reference when there is no
// row.
const PairList nothing;
}

int HeroLT::GetHeroQuality(std::int64_t kind)
{
    return valueIn(kinds->byId, kind).Quality;
}

int HeroLT::GetDebrisQuality(std::int64_t shard)
{
    const auto called = GetHeroesOfDebris(shard);
    // When a fragment calls several kinds, the last in the table decides its quality.
    return called.empty() ? int(HeroQuality::GREEN) : GetHeroQuality(called.back());
}

std::optional<std::int64_t> HeroLT::GetHeroDebris(std::int64_t kind)
{
    const Kind *row = find(kind);
    return row ? std::optional(row->Debris) : std::nullopt;
}

std::vector<std::int64_t> HeroLT::GetHeroesOfDebris(std::int64_t shard)
{
    std::vector<std::int64_t> called;
    for (const std::int64_t kind : kinds->ids)
        if (find(kind)->Debris == shard)
            called.push_back(kind);
    return called;
}

std::vector<HeroLT::Shard> HeroLT::HeroManage(int quality)
{
    std::vector<Shard> shards;
    // Repeats are looked for only within this quality, so a fragment whose kinds differ in quality
    // is listed under each of them.
    for (const std::int64_t id : kinds->ids)
        if (const Kind &kind = *find(id);
            kind.Quality == quality && std::ranges::count(shards, kind.Debris, &Shard::debris) == 0)
            shards.push_back({kind.Debris, id, quality});
    return shards;
}

double HeroLT::GetHeroBaseProp(std::int64_t kind, int lv, int property, int star)
{
    // Growth counts from level 0: a base of 50, a star bonus of 5 and a growth of 2 make 75 at
    // level 10.
    return GetHeroBase(kind, property, star) + GetHeroGrow(kind, property) * lv;
}

double HeroLT::GetHeroBase(std::int64_t kind, int property, int star)
{
    const Kind &row = valueIn(kinds->byId, kind);
    // Star 0 and stars beyond the last simply add no bonus.
    const bool hasStar = star >= 1 && star <= MaxStarNum;
    return valueOf(row.base, property) + (hasStar ? valueOf(row.starBonus[star - 1], property) : 0);
}

double HeroLT::GetHeroGrow(std::int64_t kind, int property)
{
    return valueOf(valueIn(kinds->byId, kind).grow, property);
}

double HeroLT::GetHeroGrowRate(std::int64_t kind, int star)
{
    // The rate depends on the star alone, and stars above MaxStarNum count as that one; the kind
    // only has to be known.
    return find(kind) ? GlobalLT::GetHeroGrow(std::min(star, MaxStarNum)) : 0;
}

std::vector<HeroLT::Talent> HeroLT::GetHeroTalentID(std::int64_t kind)
{
    std::vector<Talent> talents;
    for (int star = 1; star <= MaxStarNum; ++star)
        if (const std::int64_t talent = GetHeroTalentIDByStar(kind, star))
            talents.push_back({talent, star});
    return talents;
}

std::int64_t HeroLT::GetHeroTalentIDByStar(std::int64_t kind, int star)
{
    const auto &talents = valueIn(kinds->byId, kind).talents;
    return star >= 1 && star <= MaxStarNum ? talents[star - 1].value_or(0) : 0;
}

const PairList &HeroLT::GetHeroTalentEffect(std::int64_t talent)
{
    return valueIn(abilities->talents, talent);
}

bool HeroLT::talentCountsAt(std::int64_t talent, City_Position post)
{
    // One effect that the post uses is enough for the whole talent to count.
    return std::ranges::any_of(GetHeroTalentEffect(talent), [&](const IdValue &effect) {
        return std::ranges::count(bonusesAt(post).talents, effect.id) > 0;
    });
}

std::vector<std::int64_t> HeroLT::GetHeroSkillList()
{
    std::vector<std::int64_t> ids;
    for (const auto &[id, rows] : abilities->skills)
        ids.push_back(id);
    return ids;
}

const HeroSkillRow *HeroLT::GetHeroSkill(std::int64_t skill, int lv)
{
    const auto &levels = valueIn(abilities->skills, skill);
    // The pointer leads into the lookup's own rows; a level outside them gives null, which callers
    // must check.
    return lv >= 0 && lv < std::ssize(levels) ? &levels[lv] : nullptr;
}

int HeroLT::GetHeroSkillMaxLv(std::int64_t skill)
{
    const auto *found = findIn(abilities->skills, skill);
    // A skill enters the map along with its first row, so there is a last one to read.
    return found ? found->back().Lv : 0;
}

const PairList &HeroLT::GetHeroSkillResult(std::int64_t skill, int lv)
{
    const HeroSkillRow *row = GetHeroSkill(skill, lv);
    return row ? row->Result : nothing;
}

PairList HeroLT::GetHeroSkillResearchCond(std::int64_t skill, int lv)
{
    const HeroSkillRow *row = GetHeroSkill(skill, lv);
    // Ids that stand in both lists are added up into one entry.
    return row ? CostRules::MergeCond(row->ResearchCond, row->UnlockCond) : nothing;
}

int HeroLT::levelCap(int castleLv)
{
    // A castle level without an entry in the table allows only level 1, and HeroMaxLv bounds the
    // others.
    return std::min(int(BuildLT::GetHeroMaxLev(Build_Cate::Build_Castle, castleLv).value_or(1)), HeroMaxLv);
}

std::int64_t HeroLT::GetHeroExp(int lv)
{
    return levels->has(lv) ? levels->ends[lv] - levels->ends[lv - 1] : 0;
}

PairList HeroLT::GetHeroReward(int lv)
{
    return levels->has(lv) ? levels->rewards[lv] : nothing;
}

std::int64_t HeroLT::GetHeroExpByLv(int lv)
{
    // The start of a level is the end of the one before: with ends 0, 100, 350, level 1 starts at
    // 0 and level 3 at 350.
    return HeroExpCumulative(lv - 1);
}

std::int64_t HeroLT::HeroExpCumulative(int lv)
{
    // Levels below 0 give 0, and those beyond the table give its last sum.
    return levels->ends[std::clamp(lv, 0, levels->last())];
}

int HeroLT::GetHeroLv(std::int64_t experience)
{
    // Counts the ends that are reached. With ends 0, 100, 350, an experience of 99 gives level 1
    // and 100 gives level 2; 350 would give 3 and is held at 2, the last level.
    const auto level = std::ranges::upper_bound(levels->ends, experience) - levels->ends.begin();
    return std::clamp(int(level), 1, levels->last());
}

std::int64_t HeroLT::GetHeroExpCumulative(const std::vector<int> &heroes)
{
    std::int64_t sum = 0;
    for (const int lv : heroes)
        sum += HeroExpCumulative(lv);
    // Four fifths are taken of the whole sum, so a fraction is cut only once: 100 and 350 leave
    // 360.
    return sum * 4 / 5;
}
