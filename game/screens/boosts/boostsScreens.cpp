/*
 * Ties BuffShopPage to the controller that plainPage makes for it.
 */
#include "game/screens/boosts/BuffShopController.h"
#include "game/screens/boosts/boostsPages.h"
#include "game/ui/pages.h"

void boostsScreens()
{
    addPages({
        {BuffShopPage, plainPage<BuffShopController>},
    });
}
