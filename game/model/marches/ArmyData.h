#pragma once
#include "game/core/ObjectCount.h"
#include "game/core/ObjectId.h"
#include "game/rules/troops/Troop.h"
#include "proto/ArmyPB.fwd.h"
#include <vector>

// One of the player's armies outside the city: who leads it, who marches in it and what it carries.
class ArmyData
{
public:
    explicit ArmyData(const tutorial::ArmyInfoPB &);

    // A row for each kind and level, in the server's order.
    const std::vector<Troop> &GetTroopList() const { return troops; }
    std::int64_t GetArmyTroopCount() const;
    std::int64_t GetArmyTroopCountNoinjure() const;

    // Its ObjectID is 0 when nobody leads the army.
    ObjectId GetHeroID() const { return heroID; }
    int GetHeroLv() const { return heroLV; }
    const ObjectCounts &GetResource() const { return resourceData; }

private:
    ObjectId heroID;
    int heroLV = 0;
    std::vector<Troop> troops;
    ObjectCounts resourceData;
};
