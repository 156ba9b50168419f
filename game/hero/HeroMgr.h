#pragma once
#include <vector>

#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/items/ObjectId.h"

namespace tutorial
{
class StoreItemPB;
}

// The player's heroes.
class HeroMgr : public Manager, public ModuleEvent<>, public IDEvent<>
{
public:
    void Refresh() override {}

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void UpdateData(const tutorial::StoreItemPB &) {}
    // Heroes or their equipment have changed: who wears what is put together again.
    void setHeroEquipWithPosition() {}
    // Which equipment suits the best hero.
    void updateRecommEquipList() {}

    // What these heroes add to a bonus; those that the player doesn't own add nothing.
    double GetPercentage(int /*bonus*/, const std::vector<ObjectId> & /*heroes*/) const { return 0; }
};

HeroMgr &heroMgr();
