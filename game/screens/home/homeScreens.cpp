/*
 * Fills the two toast hooks of screens(), so that callers reach bottomPopControl() without knowing
 * it; a picture goes in as the fourth argument.
 */
#include "game/core/screens.h"
#include "game/screens/home/BottomPopControl.h"
#include <string>

void homeScreens()
{
    screens().showToast = [](const std::string &title, const std::string &text) {
        bottomPopControl().setPopInfo(title, text);
    };
    screens().showPictureToast = [](const std::string &title, const std::string &text,
                                    const std::string &picture) {
        bottomPopControl().setPopInfo(title, text, {}, picture);
    };
}
