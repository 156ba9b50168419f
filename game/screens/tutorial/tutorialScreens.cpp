#include "game/screens/tutorial/guideOverlays.h"

void tutorialScreens()
{
    newGuideMgr().onCue(showGuide).detach();
}
