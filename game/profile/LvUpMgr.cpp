#include "game/profile/LvUpMgr.h"

#include "engine/app/Display.h"
#include "game/core/ModuleMgr.h"
#include "game/core/global.h"

LvUpMgr &lvUpMgr()
{
    return sharedMgr<LvUpMgr>();
}

bool LvUpMgr::addPowerUpLayer(const std::function<void(std::int64_t power, Vec2 from)> &played) const
{
    if (global().gameStatus != gameStatusEnum::Home || oldPower >= newPower)
        return false;
    played(newPower, {display().cx, display().cy});
    return true;
}
