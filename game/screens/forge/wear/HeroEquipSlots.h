#pragma once
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/ui/widgets/LayoutNode.h"
#include <optional>
#include <vector>

struct HeroRecord;

// What a hero wears, three slots down each side of its figure. An empty slot shows a plus when the player has
// something for it; a tap leads to the pieces that fit, or to the forge where there are none.
class HeroEquipSlots : public LayoutNode
{
public:
    HeroEquipSlots();

    // One of the player's own. It follows the hero and the bag from now on.
    void setHero(ObjectId);
    // Only to be looked at.
    void setOther(std::int64_t playerID, ObjectId);
    void clear();
    // Slots count from 1.
    Button &slotButton(int slot);
    void posButtonCallBack(int slot);

private:
    void showCells(const HeroRecord *, const std::vector<bool> &better = {});
    void updateIsCanHeroEquip();
    void wearAll();

    std::optional<ObjectId> own;
    bool isOneKeyRoad = false; // the server is filling the empty slots
    Part<Button> BtnEquipSelect{this, "BtnEquipSelect"};
};
