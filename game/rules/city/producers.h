/*
 * Ties each producing building to its resource and to the ids of the bonuses on its output and
 * capacity, so that rules can go from one to another through a single table.
 */
#pragma once
#include "engine/base/find.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"

// The buildings that make something, and the bonuses that raise how much.
struct Producer {
    // Both have one type, so that producerOf can search by a pointer to either member.
    std::int64_t kind, resource;
    int output, capacity;
};
// No kind and no resource occurs twice; a search by either relies on that to find the one matching
// row.
inline constexpr Producer producers[] = {
    {Build_Cate::Build_Farm, FOOD, PropertyAdditionID::FoodProduction, PropertyAdditionID::FarmCapacity},
    {Build_Cate::Build_Loggingfield, WOOD, PropertyAdditionID::WoodProduction,
     PropertyAdditionID::WoodCapacity},
    {Build_Cate::Build_Quarry, STONE, PropertyAdditionID::StoneProduction, PropertyAdditionID::StoneCapacity},
    {Build_Cate::Build_Ore, ORE, PropertyAdditionID::OreProduction, PropertyAdditionID::IronOreCapacity},
    {Build_Cate::Build_Villa, SILVER, PropertyAdditionID::SliverProduction,
     PropertyAdditionID::SliverCapacity},
};

// By its kind or its resource.
inline const Producer *producerOf(std::int64_t Producer::*member, std::int64_t id)
{
    return findBy(producers, id, member);
}
