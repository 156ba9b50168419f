#pragma once
#include "engine/widget/ListView.h"
#include "game/core/constants/heroes.h"
#include "game/rules/forge/EquipCardItem.h"
#include <optional>

// The properties of a piece, or by how much they differ from those of the piece that a hero wears. What
// doesn't count at the hero's post is crossed out.
class EquipCompareLayer : public ListView
{
public:
    EquipCompareLayer(Size, std::optional<ObjectId> worn, std::optional<City_Position>);
    // It follows the piece from now on.
    void setCompareEquipInfo(ObjectId);

private:
    void show(ObjectId);

    const std::optional<ObjectId> equipid;
    const std::optional<City_Position> pos;
    Subscription changes;
};
