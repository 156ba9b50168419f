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
#include <vector>

namespace
{
// What the prices go by, beside the tables: the day's events, and how long work takes.
std::vector<double> changes()
{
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
    if (playerMgr().GetGoodsCount(GOLD) < price)
        return ErrHandle::PopGoToRecharge();
    if (preferences().text("instant_setting", "on") != "on")
        return action();
    askToPay(i18n("cost_or_not", {{"gold", convertkDecimalStyle(price)}, {"what", what}}),
             heldBy(page, std::move(action)),
             [before = changes()] { return changes() != before; }); // the price is another
}

void whenPricesChange(Node &page, std::function<void()> changed)
{
    shopMgr().addModuleEventListener(&page, [changed](auto &) { changed(); });
    page.every(1, [changed = std::move(changed), before = changes()]() mutable {
        const auto now = changes();
        if (std::exchange(before, now) != now)
            changed();
    });
}
