/*
 * Shows tips about a fallen or returned line, and remembers in isTold that the player has read of
 * the fall, so that its return is announced only then or when an order is unsure.
 */
#include "game/core/net/tellLineIsDown.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"

namespace
{
bool isTold = false;
}

void tellLineIsDown(bool isOrderHeldBack)
{
    static Subscription apology;
    apology = scheduler().after(0, [isOrderHeldBack] {
        if (global().gameStatus != gameStatusEnum::Home)
            return;
        screens().showTip(i18n(isOrderHeldBack ? "tip_order_is_held_back" : "tip_line_is_down"));
        isTold = true;
    });
}

void tellLineIsBack(bool isOrderUnsure)
{
    // The exchange stands first so that the mark is cleared even when isOrderUnsure alone would
    // do.
    if (std::exchange(isTold, false) || isOrderUnsure)
        screens().showTip(i18n(isOrderUnsure ? "tip_order_is_unsure" : "tip_line_is_back"));
}

void tellIfLineStaysDown()
{
    static Subscription patience;
    if (!patience.active())
        patience = scheduler().after(1, [] {
            if (!isGateOpen())
                tellLineIsDown();
        });
}
