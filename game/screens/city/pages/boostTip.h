#pragma once
#include "game/screens/boosts/PopBuffTipLayer.h"

// Shows it for a moment in the middle of a page or scene, in place of any other tip.
void popBoostTip(Node &over, Ref<PopBuffTipLayer>, int order = 200);
