#pragma once
#include "game/model/tutorial/NewGuideMgr.h"

// Puts over the running scene what the running guide shows, and takes it away again.
void showGuide(GuideCue);

// The player has just got this: no step darkens it as long as he sees it.
void letSee(Node &reward);
bool seesReward();

// While a guide waits for the game the player may have to wait too, but never for long: after 15 seconds, and
// once no window is open, the guide finds another way.
void addWaitLayer(bool isSwallow);
void removeWaitLayer();
