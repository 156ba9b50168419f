/*
 * Matches materials against designs and works out the odds, cost and time of forging, keeping
 * nothing between calls. GetMaterials cuts a design's conditions down to what goes on the anvil,
 * and makesDesign compares them with an offer once ChangeMlist has put the colours of a material
 * together. GetRate needs the colours, so it takes the list as it is.
 */
#include "game/rules/forge/ForgeRules.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/Realm.h"
#include "game/rules/forge/EquipGemLT.h"
#include <cmath>

namespace
{
std::int64_t ReplaceToWhite(std::int64_t id)
{
    // The first replacement stands for all colours of a material; an id without replacements
    // stands for itself.
    const auto colours = EquipGemLT::GetReplaceMaterial(id);
    return colours ? colours->front() : id;
}

// Each material once, as its white one.
std::map<std::int64_t, double> ChangeMlist(const PairList &materials)
{
    std::map<std::int64_t, double> amounts;
    for (const IdValue &material : materials)
        amounts[ReplaceToWhite(material.id)] += material.value;
    return amounts;
}
}

bool ForgeRules::goesOnTheAnvil(std::int64_t id)
{
    const std::int64_t category = ItemLibClassify::GetCateIDOID(id);
    return category == MATERIAL || category == EQUIPMENT;
}

PairList ForgeRules::GetMaterials(std::int64_t design)
{
    PairList materials = EquipGemLT::GetMergeEquipCond(design);
    std::erase_if(materials, [](const IdValue &need) { return !goesOnTheAnvil(need.id); });
    return materials;
}

bool ForgeRules::makesDesign(std::int64_t design, const PairList &materials)
{
    // Amounts must match exactly: 2 green and 3 white of one material equal 5 white. An empty
    // offer fails even for a design without materials.
    return !materials.empty() && ChangeMlist(materials) == ChangeMlist(GetMaterials(design));
}

ForgeOdds ForgeRules::GetRate(const PairList &materials, bool isOrange)
{
    if (isOrange)
        return {{Colors::ORANGE, 1}};
    ForgeOdds odds;
    double all = 0;
    for (const IdValue &material : materials)
        if (material.value > 0) {
            odds[GetColor(material.id)] += material.value;
            all += material.value;
        }
    if (odds.empty())
        return odds;
    // Each step above the poorest material divides a chance by the number of materials.
    const Colors base = odds.begin()->first;
    // The poorest colour gets what the others leave, so that the sum stays 1. With 3 white and 1
    // green, green gets 1 / 4 = 0.25 and white 0.75.
    double rest = 1;
    for (auto &[color, share] : odds)
        if (color != base) {
            share /= std::pow(all, int(color) - int(base));
            rest -= share;
        }
    odds[base] = rest;
    return odds;
}

Bill ForgeRules::forgingBill(const Realm &realm, std::int64_t design)
{
    const double silver = valueOf(EquipGemLT::GetMergeEquipCond(design), SILVER);
    const auto work = double(EquipGemLT::GetNeedTime(design));
    // listPrice is emptied by name: it would default to cost, and goldAtOnce would then charge for
    // missing silver too.
    return {.cost = {{SILVER, std::round(silver * (1 + realm.todaysChange(Get_Forge)))}},
            .seconds = secondsOf(realm, work, PropertyAdditionID::MergeEquipSpeed),
            .listPrice = {}}; // who pays in gold pays no silver
}

Colors ForgeRules::GetColor(std::int64_t ObjectID)
{
    return GetPropertyColor(ObjectID).value_or(Colors::WHITE);
}

bool ForgeRules::CheckGemMaxLv(std::int64_t gem)
{
    return EquipGemLT::GetGemLV(gem) >= GemMaxLv;
}

bool ForgeRules::CheckMaterialMaxColor(std::int64_t material)
{
    return GetColor(material) >= Colors::PURPLE;
}

bool ForgeRules::gemSuitsPost(std::int64_t gem, City_Position post)
{
    // An id that ends in 073 has kind 7, which suits Vindicator but neither Commander nor Aediles.
    const int kind = gemKind(gem);
    switch (post) {
    case City_Position::Commander:
        return kind >= 1 && kind <= 6;
    case City_Position::Vindicator:
        return (kind >= 1 && kind <= 3) || (kind >= 6 && kind <= 9);
    case City_Position::Aediles:
        return kind >= 10 && kind <= 15;
    default:
        return true;
    }
}
