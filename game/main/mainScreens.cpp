#include "game/main/mainScreens.h"
#include "game/core/screens.h"
#include "game/jumps/pages.h"

void installMainScreens()
{
    screens().openRecharge = [] { openPage("RechargeController"); };
}
