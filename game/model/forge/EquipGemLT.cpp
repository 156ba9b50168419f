/*
 * Reads level, quality and successor of gems and materials from their ids, giving 0 for other
 * things, and tells which gem level each way of removal reaches.
 */
#include "game/model/forge/EquipGemLT.h"
#include "game/core/tables/ItemLibClassify.h"

namespace
{
constexpr int HighestGem = 7, HighestMaterial = 4;

bool is(std::int64_t id, int category)
{
    return ItemLibClassify::GetCateIDOID(id) == category;
}
}

int EquipGemLT::GetGemLV(std::int64_t gem)
{
    return is(gem, GEM) ? int(gem % 10) : 0;
}

int EquipGemLT::GetMaterialRank(std::int64_t material)
{
    const auto color = is(material, MATERIAL) ? GetPropertyColor(material) : std::nullopt;
    return color ? int(*color) - int(Colors::WHITE) + 1 : 0;
}

std::int64_t EquipGemLT::GetGemMergeID(std::int64_t id)
{
    // A gem ending in 6 becomes the one ending in 7, where it stops.
    if (const int level = GetGemLV(id); level && level < HighestGem)
        return id + 1;
    // The same material of the next quality lies 500 ids further on.
    if (const int rank = GetMaterialRank(id); rank && rank < HighestMaterial)
        return id + 500;
    return 0;
}

int EquipGemLT::GetGemDownLV(GemDown_Cate way)
{
    constexpr int highest[] = {0, 2, 4, HighestGem};
    // The ways count from 1, so Down_Middle, 3, reads highest[2], 4; a value outside 1 to 4 would
    // leave the array.
    return highest[int(way) - 1];
}
