/*
 * A purchase in gold passes three gates: enough gold, the player's wish to be asked, and his
 * consent at a price that still holds. Prices depend on events and speed bonuses, so a snapshot of
 * those tells an open question or a page that its price may be out of date.
 */
#include "game/ui/payGold.h"
#include "engine/base/Listeners.h"
#include "engine/files/Preferences.h"
#include "engine/tree/Node.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/goods/CostRules.h"
#include <vector>

namespace
{
// What the prices go by, beside the tables: the day's events, and how long work takes.
std::vector<double> changes()
{
    // Snapshots are compared place by place, so the order must be the same in each call; it is
    // fixed by the two lists.
    std::vector<double> all;
    for (const auto event : {Get_Forge, Get_Academy, Get_Buildings, Get_Barrack, Get_Consume, Get_Hero})
        all.push_back(ownRealm().todaysChange(event));
    using Speed = PropertyAdditionID;
    for (const int speed : {Speed::Construction, Speed::ResearchSpeed, Speed::TrainSpeed,
                            Speed::TrapBuildSpeed, Speed::MergeEquipSpeed, Speed::CureSeep})
        all.push_back(ownRealm().bonus(speed));
    return all;
}
}

void payGold(std::int64_t price, const std::string &what, Node *page, std::function<void()> action)
{
    // A fixed price can't rise while the question is open.
    payGold([=] { return price; }, what, page, std::move(action));
}

void payGold(std::function<std::int64_t()> price, const std::string &what, Node *page,
             std::function<void()> action)
{
    const std::int64_t gold = price();
    // The balance is checked first, so even a player who isn't asked can't go on without the gold.
    if (playerMgr().GetGoodsCount(GOLD) < gold)
        return ErrHandle::PopGoToRecharge();
    if (preferences().text("instant_setting", "on") != "on")
        return action();
    // The price is worked out again when he agrees. If troops eat 6000 an hour, a rise worth up to
    // 100 food passes; a larger one starts over, with a new balance check and question. A lower
    // price goes straight to the action.
    const std::function<void()> pay = [=] {
        // His troops eat on while he reads. What they eat in a minute asks nobody anew.
        const double eaten = barracksMgr().GetTroopUpKeep() / 60;
        price() > gold + CostRules::ExchangeCoin({{FOOD, eaten}}).gold ? payGold(price, what, page, action)
                                                                       : action();
    };
    askToPay(i18n("cost_or_not", {{"gold", convertkDecimalStyle(gold)}, {"what", what}}), heldBy(page, pay),
             [before = changes()] { return changes() != before; }); // the price is another
}

void whenPricesChange(Node &page, std::function<void()> changed)
{
    // The listener must copy the callback before the timer below moves it away.
    shopMgr().addModuleEventListener(&page, [changed](auto &) { changed(); });
    page.every(1, [changed = std::move(changed), before = changes()]() mutable {
        // The new snapshot replaces the old one at once, so each change is told once and not every
        // second after.
        const auto now = changes();
        if (std::exchange(before, now) != now)
            changed();
    });
}
