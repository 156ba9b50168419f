/*
 * Ties the goods pages and windows to the hooks that other code calls through screens(). Gains
 * reported while the player is at home are sorted by their source into those that fly and those
 * that a window lists, gathered until a zero-delay timer fires, and then handed to the popup
 * queue. goodsScreens() has to run before these hooks and pages are used.
 */
#include "engine/time/Scheduler.h"
#include "game/core/constants/events.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/goods/ResourceGetController.h"
#include "game/screens/goods/ShopBagviewController.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/heroes/rewards/ItemPopWindown.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"
#include <memory>
#include <vector>

namespace
{
struct Gains {
    std::vector<Reward> flying, shown;
    bool hasWindow = false;
};

void show(const Gains &gains)
{
    if (gains.hasWindow)
        popupQueue().addToWindow([shown = gains.shown] { return make<ItemPopWindown>(shown); });
    // Queued behind the windows, so that the flight does not start under an open one.
    if (!gains.flying.empty())
        popupQueue().afterWindows([flying = gains.flying] {
            addWidgetToCurWindow(make<ItemAndResFlight>(flying), Layer::Windows);
        });
}

// Battles, draws and the wheel show what they bring by themselves. What arrives together is shown together,
// though goods, equipment and each resource come in notices of their own.
void showGains(const std::vector<Screens::Gain> &gains)
{
    if (global().gameStatus != gameStatusEnum::Home)
        return;
    // Static, so that several calls before the timer fires add to one batch.
    static Gains arrived;
    static Subscription showing;
    for (const Screens::Gain &gain : gains) {
        const Reward reward{gain.objectid, gain.count};
        switch (SystemCate(gain.sourceType)) {
        case BattleSys:
        case TavernLotterySys:
        case RouletteSys:
            break;
        // Leaves hasWindow alone: such gains only fly, unless another source in the same batch
        // opens the window; then they are listed there as well.
        case ResourceGet: // a window that others need shows it, too
            arrived.shown.push_back(reward);
            [[fallthrough]];
        case TaskSys:
        case DailyReward:
        case DailyOnline:
            arrived.flying.push_back(reward);
            break;
        default:
            arrived.shown.push_back(reward);
            arrived.hasWindow = true;
        }
    }
    // The exchange empties the batch as it is shown, so that nothing appears twice.
    showing = scheduler().after(0, [] { show(std::exchange(arrived, {})); });
}
}

void goodsScreens()
{
    addPages({
        {ResourceGetPage, pageAbout<ResourceGetController>},
        {ShopBagPage, plainPage<ShopBagviewController>},
    });
    screens().showGains = showGains;
    screens().openSpeedUp = [](std::shared_ptr<const TimeInfo> time) {
        if (time)
            openOver<UseItemsController>(std::move(time));
    };
    screens().openGetResource = [](int resource) { pushOnce(ResourceGetPage, objectCateID(resource)); };
}
