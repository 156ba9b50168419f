/*
 * Subscribes showGuide to the guide manager's cues, and keeps no handle to it.
 */
#include "game/screens/tutorial/guideOverlays.h"

void tutorialScreens()
{
    newGuideMgr().cues.add(showGuide).detach();
}
