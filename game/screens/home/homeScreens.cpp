#include "game/core/screens.h"
#include "game/model/player/PlayerLT.h"
#include "game/screens/home/BottomPopControl.h"

void homeScreens()
{
    screens().showToast = [](const std::string &title, const std::string &text) {
        bottomPopControl().setPopInfo(title, text);
    };
    screens().showAllyToast = [](const std::string &title, const std::string &text, int portrait) {
        bottomPopControl().setPopInfo(title, text, {},
                                      portrait ? PlayerLT::GetIcon(portrait) : "icon_alliance.png");
    };
}
