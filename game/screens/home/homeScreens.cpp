#include "game/core/screens.h"
#include "game/screens/home/BottomPopControl.h"

void homeScreens()
{
    screens().showToast = [](const std::string &title, const std::string &text) {
        bottomPopControl().setPopInfo(title, text);
    };
}
