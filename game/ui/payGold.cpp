#include "game/ui/payGold.h"
#include "engine/files/Preferences.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"

void payGold(std::int64_t price, Node *page, std::function<void()> action)
{
    if (playerMgr().GetGoodsCount(GOLD) < price)
        return ErrHandle::PopGoToRecharge();
    if (preferences().text("instant_setting", "on") != "on")
        return action();
    ask(i18n("cost_or_not"), page, std::move(action));
}

void restAsPrice(Node &button)
{
    button.setTouchEnabled(false);
    button.after(1, [&button] { button.setTouchEnabled(true); });
}
