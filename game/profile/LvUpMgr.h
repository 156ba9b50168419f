#pragma once
#include <cstdint>
#include <functional>

#include "engine/base/Geometry.h"
#include "game/core/Manager.h"

// Celebrates what the player has reached.
class LvUpMgr : public Manager
{
public:
    void Refresh() override { oldPower = newPower = 0; }

    // Celebrates a rise of the player's power; "played" gets the new power and the place on the screen from
    // where it flies to its number. There is no window for it yet: it flies at once. False when there is
    // nothing to celebrate, or nobody in the city.
    bool addPowerUpLayer(const std::function<void(std::int64_t power, Vec2 from)> &played) const;

    // The player's power before and after its latest change.
    void setBuildOldPower(std::int64_t power) { oldPower = power; }
    void setBuildNewPower(std::int64_t power) { newPower = power; }
    std::int64_t getBuildOldPower() const { return oldPower; }
    std::int64_t getBuildNewPower() const { return newPower; }

private:
    std::int64_t oldPower = 0, newPower = 0;
};

LvUpMgr &lvUpMgr();
