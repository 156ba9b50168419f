/*
 * Builds the sentences that tell a fight, each from one or more translated phrases. A blow between
 * players is put together from an opening that suits the striker's type, the striker's skills, the
 * target, the target's skills and the loss. Hunts have phrases of their own, chosen by the number
 * of the monster's charge, but share the opening and the skills.
 */
#include "game/model/reports/WordFightLT.h"
#include "engine/base/dice.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/rules/troops/TroopLT.h"
#include <random>

namespace
{
struct ClassWords {
    TroopType type;
    const char *opening; // followed by the number of the variant
    int variants;
    // Null if no sentence is told about a target of this type.
    const char *target;
};

constexpr ClassWords classWords[] = {
    {TroopType::Infantry, "B_bubing01_0", 7, "E_bubing01_01"},
    {TroopType::Cavalry, "B_qibing01_0", 7, "E_qibing01_01"},
    {TroopType::Ranged, "B_gongbing01_0", 7, "E_gongbing01_01"},
    {TroopType::Siege, "B_gongchengqixie01_0", 7, "E_gongchengqixie01_01"},
    {TroopType::Trap, "B_chengfangqixie01_0", 3, nullptr},
};

// Null for a type that has no entry; the callers then leave out the sentence that depends on it.
const ClassWords *wordsFor(const TroopKey &troop)
{
    for (const ClassWords &words : classWords)
        if (TroopLT::GetTroopCate(troop.troopID, troop.troopLv) == words.type)
            return &words;
    return nullptr;
}

std::string opening(const ClassWords &words, const std::string &troop)
{
    // Infantry with variant 3 gets the phrase B_bubing01_03. As the prefix ends in 0, the
    // two-digit form holds for up to nine variants.
    const int variant = std::uniform_int_distribution(1, words.variants)(dice());
    return i18n(words.opening + std::to_string(variant), {troop});
}

std::string skills(const char *phrase, const std::vector<std::int64_t> &ids)
{
    std::string text;
    // Skills without a name in the tables are passed over, so the text can stay empty.
    for (const std::int64_t id : ids)
        if (const std::string name = DescriptionLT::GetName(id); !name.empty())
            text += i18n(phrase, {name});
    return text;
}

std::string orBlank(const std::string &name)
{
    return name.empty() ? " " : name;
}

// "The boar's"
std::string nameOfOwner(std::int64_t monster)
{
    return i18n(std::to_string(monster) + ".Whose");
}

// Who strikes, and with which skills.
std::string openingOf(const ReplayAction &hit)
{
    const ClassWords *actor = wordsFor(hit.actor);
    return (actor ? opening(*actor, DescriptionLT::GetName(hit.actor.troopID)) : "") +
           skills("C_bingzhongjineng01_01", hit.buff);
}
}

std::string WordFightLT::GetFightStartWord(const std::string &first, const std::string &second)
{
    return i18n("A_zhandou_01", {orBlank(first), orBlank(second)});
}

std::string WordFightLT::GetWalkWord()
{
    return i18n("A_walk_01");
}

std::string WordFightLT::GetFightingWord(const ReplayAction &hit, const std::string &targetOwner)
{
    std::string line = openingOf(hit);
    const ClassWords *target = wordsFor(hit.target);
    // Traps as a target get neither this sentence nor skills. A target of a type without an entry
    // in classWords gets no sentence either, but its skills are told.
    if (target && target->target)
        line += i18n(target->target, {targetOwner, DescriptionLT::GetName(hit.target.troopID)});
    if (!target || target->type != TroopType::Trap)
        line += skills("F_bingzhongjineng01_01", hit.targetBuff);
    return line + i18n("H_zhansunqingkuang_01", {hit.value});
}

std::string WordFightLT::GetFightDeadWord(const std::string &troop)
{
    return i18n("A_dead_01", {orBlank(troop)});
}

std::string WordFightLT::GetFightEndWord(const std::string &winner)
{
    return i18n("A_zhandou_02", {orBlank(winner)}) + "\n" + i18n("A_zhandou_03");
}

// --- Monsters

int WordFightLT::chargeOf(std::int64_t troopID)
{
    // Whatever is neither infantry nor cavalry counts as the third charge, so the phrases chosen
    // by this number need just the endings 1 to 3.
    const TroopType type = TroopLT::GetTroopCate(troopID);
    return type == TroopType::Infantry ? 1 : type == TroopType::Cavalry ? 2 : 3;
}

std::string WordFightLT::GetChargeName(std::int64_t troopID)
{
    return i18n("hunt_charge_" + std::to_string(chargeOf(troopID)));
}

std::string WordFightLT::GetHuntStartWord(const std::string &hunter)
{
    return i18n("hunt_start", {{"name", hunter}});
}

std::string WordFightLT::GetHuntingWord(std::int64_t monster, const ReplayAction &hit)
{
    // The charge is always the monster's: the target when the hunter strikes, the actor when the
    // monster does. Only in the second case is the loss a sentence of its own; here it goes into
    // the phrase as its value.
    if (hit.actor.attacks)
        return openingOf(hit) +
               i18n("hunt_meet_" + std::to_string(chargeOf(hit.target.troopID)), {{"value", hit.value}});
    return i18n("hunt_strike_" + std::to_string(chargeOf(hit.actor.troopID)),
                {{"whose", nameOfOwner(monster)}, {"troop", DescriptionLT::GetName(hit.target.troopID)}}) +
           skills("F_bingzhongjineng01_01", hit.targetBuff) + i18n("H_zhansunqingkuang_01", {hit.value});
}

std::string WordFightLT::GetChargeBrokenWord(std::int64_t monster, std::int64_t troopID)
{
    return i18n("hunt_broken_" + std::to_string(chargeOf(troopID)), {{"whose", nameOfOwner(monster)}});
}

std::string WordFightLT::GetHuntLostWord()
{
    return i18n("hunt_lost") + "\n" + i18n("A_zhandou_03");
}
