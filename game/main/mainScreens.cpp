/*
 * Fills two hooks of screens(): toasts go to bottomPopControl, and a recharge request opens its
 * page by name.
 */
#include "game/main/mainScreens.h"
#include "game/core/screens.h"
#include "game/jumps/pages.h"
#include "game/main/BottomPopControl.h"

void installMainScreens()
{
    screens().showToast = [](const std::string &title, const std::string &text) {
        bottomPopControl().setPopInfo(title, text);
    };
    screens().openRecharge = [] { openPage("RechargeController"); };
}
