#include "game/screens/boosts/BuffShopController.h"
#include "game/ui/pages.h"

void boostsScreens()
{
    addPages({
        {"BuffShopController", plainPage<BuffShopController>},
    });
}
