#include "engine/time/Scheduler.h"
#include "game/core/constants/events.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/goods/ResourceGetController.h"
#include "game/screens/goods/ShopBagviewController.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/screens/heroes/rewards/ItemPopWindown.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"

namespace
{
// What arrives together is shown together, though goods, equipment and resources come in notices of their
// own.
void showSoon(const std::vector<Reward> &gains)
{
    static std::vector<Reward> arrived;
    static Subscription opening;
    std::ranges::copy(gains, std::back_inserter(arrived));
    opening = scheduler().after(0, [] {
        popupQueue().addToWindow(
            [shown = std::exchange(arrived, {})] { return make<ItemPopWindown>(shown); });
    });
}

// Battles, draws and the wheel show what they bring by themselves.
void showGains(const std::vector<Screens::Gain> &gains)
{
    if (global().gameStatus != gameStatusEnum::Home)
        return;
    std::vector<Reward> flying, shown;
    for (const Screens::Gain &gain : gains)
        switch (SystemCate(gain.sourceType)) {
        case BattleSys:
        case TavernLotterySys:
        case RouletteSys:
            break;
        case TaskSys:
        case DailyReward:
        case DailyOnline:
        case ResourceGet:
            flying.push_back({gain.objectid, gain.count});
            break;
        default:
            shown.push_back({gain.objectid, gain.count});
        }
    if (!flying.empty())
        addWidgetToCurWindow(make<ItemAndResFlight>(flying), 99);
    if (!shown.empty())
        showSoon(shown);
}
}

void goodsScreens()
{
    addPages({
        {"ResourceGetController",
         [](ObjectId resource) -> Ref<UIViewController> {
             return make<ResourceGetController>(int(resource.ObjectID));
         }},
        {"ShopBagviewController", plainPage<ShopBagviewController>},
    });
    screens().showGains = showGains;
    screens().openSpeedUp = [](std::shared_ptr<const TimeInfo> time) {
        if (time)
            openOver<UseItemsController>("UseItemsController", std::move(time));
    };
    screens().openGetResource = [](int resource) {
        if (gNavigationController() && !gNavigationController()->getLayerIsOpend("ResourceGetController"))
            pushPage("ResourceGetController", resource);
    };
}
