#pragma once
#include "game/core/ObjectId.h"
#include "game/model/marches/TroopList.h"

namespace tutorial
{
class ArmyInfoPB;
}

// One of the player's armies outside the city: who leads it, who marches in it and what it carries.
class ArmyData
{
public:
    explicit ArmyData(const tutorial::ArmyInfoPB &);

    struct Troop {
        std::int64_t troopID = 0;
        int lv = 0;
        std::int64_t count = 0, cureCount = 0; // healthy and wounded
        bool operator==(const Troop &) const = default;
    };
    // A row for each kind and level, in the server's order.
    const std::vector<Troop> &GetTroopList() const { return troops; }
    std::int64_t GetArmyTroopCount() const;
    std::int64_t GetArmyTroopCountNoinjure() const;

    // Its ObjectID is 0 when nobody leads the army.
    ObjectId GetHeroID() const { return heroID; }
    int GetHeroLv() const { return heroLV; }
    const TroopList &GetResource() const { return resourceData; }

private:
    ObjectId heroID;
    int heroLV = 0;
    std::vector<Troop> troops;
    TroopList resourceData;
};
