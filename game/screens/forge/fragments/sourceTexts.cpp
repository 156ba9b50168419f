/*
 * Turns the ids that the tables name as sources into sentences for the player. sourceText picks a
 * sentence by the kind of source and by whether a piece is sought, then fills it with names looked
 * up from the ids. chestText and chestRankName deal with single ranks of chests and share the
 * filter in chestRanks with sourceText, so that all three agree on which ranks count.
 */
#include "game/screens/forge/fragments/sourceTexts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/troops/FragmentLT.h"
#include <algorithm>
#include <set>
#include <vector>

namespace
{
using Ids = std::vector<std::int64_t>;
constexpr int ChestRanks = 11;

std::string rankName(std::int64_t rank)
{
    return i18n("chests_rank_name_" + std::to_string(rank));
}

std::string drawName(std::int64_t draw)
{
    return i18n("recruit_hero_title_" + std::to_string(draw));
}

// A line for each name, though several of them share it.
std::string namesOf(const Ids &ids, std::string (*name)(std::int64_t))
{
    std::string lines;
    // Names are compared as text, not by id: ids 3, 5 and 7 named A, B and A give two lines. Each
    // line starts with its break, so the result can follow a heading directly.
    std::set<std::string> known;
    for (const std::int64_t id : ids)
        if (known.insert(name(id)).second)
            lines += "\n" + name(id);
    return lines;
}

std::string withNames(const char *sentence, const Ids &ids, std::string (*name)(std::int64_t))
{
    return i18n(sentence, {{"name", namesOf(ids, name)}});
}

Ids chestRanks(std::int64_t ObjectID)
{
    Ids ranks = FragmentLT::getProvenanceByID(ObjectID, int(sourceType::chests));
    // Ranks outside 1 to 11 are dropped: of 0, 4 and 12 only 4 stays.
    std::erase_if(ranks, [](std::int64_t rank) { return rank < 1 || rank > ChestRanks; });
    return ranks;
}
}

std::optional<std::string> sourceText(DebrisManageType mode, std::int64_t ObjectID, sourceType kind)
{
    const bool isPiece = mode == DebrisManageType::recommEquip;
    Ids ids = FragmentLT::getProvenanceByID(ObjectID, int(kind));
    // This kind needs no ids, so it is answered before an empty list can end the search.
    if (kind == sourceType::alkan)
        return i18n("add_new_hero_gift");
    // For chests an empty list still gives a text, the one about all chests; for the kinds below
    // it gives nothing.
    if (kind == sourceType::chests && ids.empty())
        return i18n(isPiece ? "open_all_chests_by_equip_title" : "open_all_chests_title");
    if (ids.empty())
        return std::nullopt;
    switch (kind) {
    case sourceType::chests:
        return withNames(isPiece ? "open_chests_by_equip_title" : "open_chests_title", chestRanks(ObjectID),
                         rankName);
    case sourceType::material_box:
        // A single box is given by its bare name, without a sentence around it.
        if (ids.size() == 1)
            return DescriptionLT::GetName(ids.front());
        return withNames(isPiece ? "open_material_box_by_equip_title" : "open_material_box_title", ids,
                         DescriptionLT::GetName);
    case sourceType::monster:
        std::ranges::sort(ids);
        return withNames(isPiece ? "defeat_monster_by_equip_title" : "defeat_monster_title", ids,
                         DescriptionLT::GetName);
    default:
        return isPiece ? std::nullopt : std::optional(withNames("go_to_hero_altar", ids, drawName));
    }
}

std::string chestText(std::int64_t fragment, int rank)
{
    Ids monsters;
    // Without a valid chest rank there are no levels, so the loop is skipped and the heading
    // stands alone. Both ends of the range count: for 5 to 8, monsters of level 5 and 8 are
    // listed.
    const auto levels = chestRanks(fragment).empty() ? std::nullopt : ChestsLT::GetPVELV(rank);
    if (levels)
        for (const WorldTileRow &monster : WorldMapLT::monsters())
            if (monster.Lv >= levels->min && monster.Lv <= levels->max &&
                ItemLibClassify::GetCateIDOID(monster.BlockID) != MONSTER_ACTIVITY_BLOCK) // it leaves none
                monsters.push_back(monster.BlockID);
    return i18n("chest_may_fall") + namesOf(monsters, DescriptionLT::GetName);
}

std::string chestRankName(std::int64_t fragment, int rank)
{
    return std::ranges::count(chestRanks(fragment), rank) ? rankName(rank) : "";
}
