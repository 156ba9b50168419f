/*
 * Answers what VIP gives the player right now, from the time left on the VIP buff and the level
 * that is held as an item.
 */
#include "game/model/shops/VipLogic.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/rules/shops/VIPLT.h"

namespace
{
int level()
{
    return int(itemMgr().GetItem(VIP_LV).value_or(0));
}
}

std::shared_ptr<TimeInfo> VipLogic::GetActiveTime()
{
    if (const Buff *vip = buffMgr().GetBuff(PropertyAdditionID::VipActiveBuff))
        return vip->timeInfo;
    return nullptr;
}

bool VipLogic::IsVipActive()
{
    // The buff alone isn't enough: its time must not have run out.
    const auto time = GetActiveTime();
    return time && time->remaining() > 0;
}

double VipLogic::GetVipAddition(int bonus)
{
    return IsVipActive() ? valueOf(VIPLT::GetBenefits(level()), bonus) : 0;
}

std::int64_t VipLogic::GetBuildingSpeedUpTime()
{
    // Without active VIP the level counts as 0, whose seconds still apply.
    return VIPLT::GetVIPCount(Vip_cate::BuildingSpeedUp, IsVipActive() ? level() : 0);
}

bool VipLogic::IsCanAutoCompleteTask(Vip_cate right)
{
    return IsVipActive() && VIPLT::GetVIPCount(right, level()) == 1;
}
