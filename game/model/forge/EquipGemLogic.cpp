/*
 * Works out what the smithy can offer by joining the design tables with what the bag, the
 * equipment and the heroes hold at the moment of the call. GetDesignList builds its entries
 * through GetDesign, which asks CheckMergeCond for silver, hero level and gold and fills the
 * material slots itself. Nothing is kept between calls, so a result is out of date once the
 * player's goods change.
 */
#include "game/model/forge/EquipGemLogic.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/ownRealm.h"
#include <tuple>

namespace
{
std::int64_t owned(std::int64_t id)
{
    return std::int64_t(bagMgr().GetCountByOID(id));
}

// A slot for each unit, filled with the best colour that is left; white when none is.
void ReplaceHighM(const IdValue &material, std::vector<ForgeSlot> &slots)
{
    // A later colour overwrites an earlier one, so the last in the list with any left wins. Units
    // already in the slots are taken off the count: with three units asked, one blue and one white
    // owned, the slots become blue, white and a white with own 0, which isn't held.
    const auto colours = EquipGemLT::GetReplaceMaterial(material.id);
    for (int unit = 0; unit < material.value; ++unit) {
        ForgeSlot best{material.id, 1, 0};
        for (const std::int64_t id :
             colours.value_or(std::array{material.id, material.id, material.id, material.id}))
            if (const auto left = owned(id) - std::ranges::count(slots, id, &ForgeSlot::key); left > 0)
                best = {id, 1, left};
        slots.push_back(best);
    }
}
}

std::vector<DesignEntry> EquipGemLogic::GetDesignList(EquipCate kind, Hero_Cate post)
{
    std::vector<DesignEntry> designs;
    for (const auto &[id, row] : EquipGemLT::MergeEquip())
        if (row.Type == forgeTypeOf(kind) && EquipGemLT::GetHeroCate(id) == int(post))
            designs.push_back(GetDesign(id));
    // False sorts before true, and the negated level turns the first group round: makeable levels
    // 20 and 30 and others of 10 and 40 come out as 30, 20, 10, 40.
    std::ranges::stable_sort(designs, {}, [](const DesignEntry &design) {
        const int level = design.retData.heroLevel;
        return std::pair(!design.isMerge, design.isMerge ? -level : level);
    });
    return designs;
}

DesignEntry EquipGemLogic::GetDesign(std::int64_t id)
{
    const MergeEquipRow *row = EquipGemLT::GetDesign(id);
    DesignEntry design{.equipID = id, .isOrange = row && row->isOrange(), .retData = CheckMergeCond(id)};
    // An orange design gets one slot for each material with the whole number in it; others get a
    // slot for each unit, as units may differ in colour.
    for (const IdValue &material : GetMaterials(id))
        if (design.isOrange)
            design.cond.push_back({material.id, std::int64_t(material.value), owned(material.id)});
        else
            ReplaceHighM(material, design.cond);
    // An id without a row and an orange design never count as makeable here; missing silver is
    // left to silverEnough.
    design.isMerge = row && !design.isOrange && design.retData.othersMet &&
                     std::ranges::all_of(design.cond, &ForgeSlot::isHeld);
    return design;
}

ForgeConditions EquipGemLogic::CheckMergeCond(std::int64_t design)
{
    const Bill bill = forgingBill(ownRealm(), design);
    ForgeConditions result{.silver = valueOf(bill.cost, SILVER), .InstantCraft = bill.goldAtOnce(ownRealm())};
    result.silverEnough = double(ownRealm().count(SILVER)) >= result.silver;
    // What goes on the anvil is passed over, since GetDesign checks it by its slots.
    for (const IdValue &need : EquipGemLT::GetMergeEquipCond(design)) {
        if (need.id == HERO_LV) {
            result.heroLevel = int(need.value);
            result.othersMet = result.othersMet && heroMgr().GetMaxHeroLV() >= result.heroLevel;
        } else if (need.id != SILVER && !goesOnTheAnvil(need.id) && need.value > 0)
            result.othersMet = false;
    }
    return result;
}

std::int64_t EquipGemLogic::GetMergeTime(std::int64_t design)
{
    return forgingBill(ownRealm(), design).seconds;
}

ObjectId EquipGemLogic::GetSourcePiece(std::int64_t design)
{
    const PairList needs = GetMaterials(design);
    std::vector<const EquipCardItem *> pieces;
    for (const auto &[id, piece] : equipCardMgr().equiplist())
        if (valueOf(needs, id.ObjectID) > 0)
            pieces.push_back(&piece);
    // The tuple compares from left to right with false first, so a march weighs most and gems
    // least: a spare piece with gems is used up before a worn one without.
    const auto least = std::ranges::min_element(pieces, {}, [](const EquipCardItem *piece) {
        return std::tuple(isOnTheMarch(piece->id), piece->wearer.has_value(), piece->isSetAside(),
                          piece->hasGems());
    });
    return least == pieces.end() ? ObjectId() : (*least)->id;
}

std::vector<BagEntry> EquipGemLogic::GetMergeList(std::int64_t category)
{
    if (category != EQUIPMENT)
        return bagMgr().GetCateBagInfo(category);
    std::vector<const EquipCardItem *> pieces;
    for (const auto &[id, piece] : equipCardMgr().equiplist())
        if (!piece.isSetAside())
            pieces.push_back(&piece);
    // After worn pieces the ten-thousands digit of the object id decides, then the level;
    // PrivateID settles ties, as this sort keeps no order among equals.
    std::ranges::sort(pieces, std::greater(), [](const EquipCardItem *piece) {
        return std::tuple(piece->wearer.has_value(), piece->id.ObjectID / 10000 % 10, piece->lv,
                          piece->id.PrivateID);
    });
    std::vector<BagEntry> entries;
    for (const EquipCardItem *piece : pieces)
        entries.push_back({.GoodID = piece->id, .Count = 1, .LV = piece->lv});
    return entries;
}

bool EquipGemLogic::isOnTheMarch(ObjectId equipment)
{
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(equipment);
    const HeroItem *hero = piece && piece->wearer ? heroMgr().GetHeroItemByID(*piece->wearer) : nullptr;
    return hero && hero->state == HeroState::InMarch;
}

std::vector<BagEntry> EquipGemLogic::GetGemsFor(ObjectId equipment, City_Position post)
{
    std::vector<BagEntry> gems = GetMergeList(GEM);
    std::erase_if(gems, [&](const BagEntry &gem) { return !gemSuitsPost(gem.GoodID.ObjectID, post); });
    // Kinds that already sit in the piece drop out; an unknown piece leaves only the choice by
    // post.
    if (const EquipCardItem *piece = equipCardMgr().GetEquipInfo(equipment))
        for (const auto &[socket, inlaid] : piece->slot)
            std::erase_if(gems, [kind = gemKind(inlaid)](const BagEntry &gem) {
                return gemKind(gem.GoodID.ObjectID) == kind;
            });
    return gems;
}
