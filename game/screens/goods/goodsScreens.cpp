#include "game/core/constants/events.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/goods/ResourceGetController.h"
#include "game/screens/goods/ShopBagviewController.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"

namespace
{
// Some show what they bring by themselves.
bool fliesIn(const Screens::Gain &gain)
{
    return gain.sourceType != int(BattleSys) && gain.sourceType != int(TavernLotterySys) &&
           gain.sourceType != int(RouletteSys);
}

void showGains(const std::vector<Screens::Gain> &gains)
{
    std::vector<Reward> rewards;
    for (const Screens::Gain &gain : gains)
        if (fliesIn(gain))
            rewards.push_back({gain.objectid, gain.count});
    if (!rewards.empty() && global().gameStatus == gameStatusEnum::Home)
        addWidgetToCurWindow(make<ItemAndResFlight>(rewards), 99);
}
}

void goodsScreens()
{
    addPages({
        {"ShopBagviewController", plainPage<ShopBagviewController>},
    });
    screens().showGains = showGains;
    screens().openSpeedUp = [](std::shared_ptr<const TimeInfo> time) {
        if (UINavigationController *pages = gNavigationController(); pages && time)
            pages->pushViewController(make<UseItemsController>(std::move(time)), "UseItemsController");
    };
    screens().openGetResource = [](int resource) {
        if (UINavigationController *pages = gNavigationController())
            pages->pushViewController(make<ResourceGetController>(resource), "ResourceGetController");
    };
}
