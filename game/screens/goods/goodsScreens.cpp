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
struct Gains {
    std::vector<Reward> flying, shown;
};

void show(const Gains &gains)
{
    if (!gains.flying.empty())
        addWidgetToCurWindow(make<ItemAndResFlight>(gains.flying), 99);
    if (!gains.shown.empty())
        popupQueue().addToWindow([shown = gains.shown] { return make<ItemPopWindown>(shown); });
}

// Battles, draws and the wheel show what they bring by themselves. What arrives together is shown together,
// though goods, equipment and each resource come in notices of their own.
void showGains(const std::vector<Screens::Gain> &gains)
{
    if (global().gameStatus != gameStatusEnum::Home)
        return;
    static Gains arrived;
    static Subscription showing;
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
            arrived.flying.push_back({gain.objectid, gain.count});
            break;
        default:
            arrived.shown.push_back({gain.objectid, gain.count});
        }
    showing = scheduler().after(0, [] { show(std::exchange(arrived, {})); });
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
    screens().openGetResource = [](int resource) { pushOnce("ResourceGetController", resource); };
}
