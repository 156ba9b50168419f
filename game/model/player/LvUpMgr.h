#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/windows.h"

// Something of the player's has changed its level, or may have.
struct LvUp {
    template <class Number>
    struct Rise {
        Number old = 0, fresh = 0;
        bool risen() const { return old < fresh; }
    };
    LvUpType type = LvUpType::Build;
    ObjectId id;
    Rise<int> lv;
    Rise<std::int64_t> power;                         // of the hero, or of the player with his building
    Rise<std::int64_t> curLeaderNum;                  // of the heroes' altar: who may lead armies
    City_Position position = City_Position::Civilian; // of heroes
};

// A building changed its level, and with it perhaps how many heroes may lead armies.
struct BuildingRise {
    ObjectId id;
    int oldLv = 0, newLv = 0;
    int oldLeaders = 0, newLeaders = 0;
};

// Announces what the player has reached and is worth a celebration.
class LvUpMgr : public Manager, public ModuleEvent<LvUp>
{
public:
    void Refresh() override { oldPower = newPower = 0; }

    // Every change of a building, a hero or a kind of troops.
    void addLvUpLayer(const LvUp &);
    void addLvUpLayer(const BuildingRise &);

    // The player's power before and after its latest change.
    void setBuildOldPower(std::int64_t power) { oldPower = power; }
    void setBuildNewPower(std::int64_t power) { newPower = power; }
    std::int64_t getBuildOldPower() const { return oldPower; }
    std::int64_t getBuildNewPower() const { return newPower; }

private:
    std::int64_t oldPower = 0, newPower = 0;
};

inline constexpr auto &lvUpMgr = sharedMgr<LvUpMgr>;
