#include "game/model/alliance/AllianceExtMgr.h"
#include "game/core/ModuleMgr.h"

AllianceExtMgr &allianceExtMgr()
{
    return sharedMgr<AllianceExtMgr>();
}

void AllianceExtMgr::Refresh()
{
    AllianceHelp::forget();
    AllianceSupply::forget();
    AllianceWars::forget();
    AllianceShop::forget();
    AllianceGifts::forget();
    AllianceWelfare::forget();
    AllianceTechnologies::forget();
    RedPackets::forget();
}
