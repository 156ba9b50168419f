#pragma once
#include <cstdint>
#include <deque>
#include <functional>

#include "engine/base/Geometry.h"
#include "engine/tree/Node.h"
#include "game/core/Manager.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/windows.h"
#include "game/items/ObjectId.h"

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
    Rise<std::int64_t> power;                         // of heroes
    Rise<std::int64_t> curLeaderNum;                  // of the heroes' altar: who may lead armies
    City_Position position = City_Position::Civilian; // of heroes
};

// A building changed its level, and with it perhaps how many heroes may lead armies.
struct BuildingRise {
    ObjectId id;
    int oldLv = 0, newLv = 0;
    int oldLeaders = 0, newLeaders = 0;
};

// Celebrates what the player has reached, one thing after the other. What isn't worth it, or happens before
// the main screen stands, passes in silence.
class LvUpMgr : public Manager
{
public:
    void Refresh() override;

    // Every change of a building, a hero or a kind of troops.
    void addLvUpLayer(const LvUp &);
    void addLvUpLayer(const BuildingRise &);
    // A celebration has gone.
    void updateLvUpLayer();

    // Celebrates a rise of the player's power; "played" gets the new power and the place on the screen from
    // where it flies to its number. False when there is nothing to celebrate.
    bool addPowerUpLayer(const std::function<void(std::int64_t power, Vec2 from)> &played);
    void removePowerUpLayer();

    // The player's power before and after its latest change.
    void setBuildOldPower(std::int64_t power) { oldPower = power; }
    void setBuildNewPower(std::int64_t power) { newPower = power; }
    std::int64_t getBuildOldPower() const { return oldPower; }
    std::int64_t getBuildNewPower() const { return newPower; }

private:
    void popLvUpLayer();

    std::int64_t oldPower = 0, newPower = 0;
    std::deque<LvUp> dataList;        // wait for a troop window to go
    std::deque<Weak<Node>> powerList; // the bands on the screen, oldest first
};

LvUpMgr &lvUpMgr();
