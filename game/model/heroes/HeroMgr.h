#pragma once
#include <vector>

#include "game/core/IDEvent.h"
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"
#include "game/core/net/CmdPB.h"

namespace tutorial
{
class AddExpPB;
class StoreItemPB;
}

// The player's heroes.
class HeroMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>
{
public:
    HeroMgr();
    void Refresh() override {}

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &) {}
    void UpdateData(const tutorial::StoreItemPB &) {}
    // Heroes or their equipment have changed: who wears what is put together again.
    void setHeroEquipWithPosition() {}
    // Which equipment suits the best hero.
    void updateRecommEquipList() {}

    // 0 for a hero that the player doesn't own.
    int GetLevel(ObjectId /*hero*/) const { return 0; }
    // Teaches a hero with items that the player has, or with goods that are bought for it.
    void UsePropAddHeroEXP(ObjectId hero, std::int64_t item, std::int64_t count, int goods = 0);

    // Of those that hold a post.
    std::int64_t getHeroPower() const { return 0; }
    // The level of the best one.
    int GetMaxHeroLV() const { return 0; }

    // Heroes have left their post in the city, perhaps not by their will.
    void setBeCatchHeroInfo(City_Position, const std::vector<ObjectId> & /*before*/,
                            const std::vector<ObjectId> & /*now*/)
    {
    }

    // What these heroes add to a bonus; those that the player doesn't own add nothing.
    double GetPercentage(int /*bonus*/, const std::vector<ObjectId> & /*heroes*/) const { return 0; }

private:
    void taught(const tutorial::AddExpPB &);
};

HeroMgr &heroMgr();
