#pragma once
#include <cstdint>

#include "game/core/Manager.h"

// Celebrates what the player has reached.
class LvUpMgr : public Manager
{
public:
    void Refresh() override { oldPower = newPower = 0; }

    // The player's power before and after its latest change.
    void setBuildOldPower(std::int64_t power) { oldPower = power; }
    void setBuildNewPower(std::int64_t power) { newPower = power; }
    std::int64_t getBuildOldPower() const { return oldPower; }
    std::int64_t getBuildNewPower() const { return newPower; }

private:
    std::int64_t oldPower = 0, newPower = 0;
};

LvUpMgr &lvUpMgr();
