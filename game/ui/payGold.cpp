#include "game/ui/payGold.h"
#include "engine/files/Preferences.h"
#include "engine/tree/Node.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"

namespace
{
auto todaysChanges()
{
    constexpr std::array events{Get_Forge, Get_Academy, Get_Buildings, Get_Barrack, Get_Consume, Get_Hero};
    std::array<double, events.size()> changes;
    std::ranges::transform(events, changes.begin(),
                           [](ActivitiesType event) { return cityMgr().getExactActivites(event); });
    return changes;
}
}

void payGold(std::int64_t price, Node *page, std::function<void()> action)
{
    if (playerMgr().GetGoodsCount(GOLD) < price)
        return ErrHandle::PopGoToRecharge();
    if (preferences().text("instant_setting", "on") != "on")
        return action();
    ask(i18n("cost_or_not"), page, std::move(action));
}

void whenPricesChange(Node &page, std::function<void()> changed)
{
    page.every(1, [changed = std::move(changed), before = todaysChanges()]() mutable {
        const auto now = todaysChanges();
        if (std::exchange(before, now) != now)
            changed();
    });
}
