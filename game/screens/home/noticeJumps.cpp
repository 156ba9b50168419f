/*
 * Turns the number in a news link into a jump: a few numbers have a screen of their own, the rest
 * up to 25 stand for buildings.
 */
#include "game/screens/home/noticeJumps.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/screens.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/goods/goodsPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

namespace
{
// 1 to 16 inside the walls, 17 to 22 outside, 23 to 25 for troops.
std::int64_t buildingOf(int tag)
{
    // Each range counts on from its first building, so 17 gives Build_Farm and 22 gives Build_Farm
    // + 5. This relies on consecutive ids in Build_Cate.
    return tag <= 16   ? Build_Cate::Build_Castle + tag - 1
           : tag <= 22 ? Build_Cate::Build_Farm + tag - 17
                       : Build_Cate::Build_Hores + tag - 23;
}

enum Place { Map = 26, Events = 27, Recharge = 28, ThroneNotice = 29, GoblinShop = 30, Shop = 31 };
}

bool isNoticeJump(int tag)
{
    return tag >= 1 && tag <= Shop;
}

void followNoticeJump(int tag)
{
    // Happens before the number is looked at, so even an unknown one closes the open pages.
    popToMain();
    switch (tag) {
    case Map:
        return jumpToMap();
    case ThroneNotice:
        return jumpToTile({350, 350});
    case Events:
        return openPage(ActivityPage);
    case Recharge:
        return screens().openRecharge();
    case Shop:
        return openPage(ShopBagPage);
    case GoblinShop:
        return openBuildingLayerByObjID(Build_Cate::Build_GoblinShop);
    default:
        if (isNoticeJump(tag))
            openBuildingLayerByObjID(buildingOf(tag));
    }
}
