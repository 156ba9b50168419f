/*
 * Clears the previous tip, centres the new one on the display and starts it before the parent
 * takes over the reference.
 */
#include "game/screens/city/pages/boostTip.h"
#include "engine/app/Display.h"
#include "game/ui/UnlockTip.h"

void popBoostTip(Node &over, Ref<PopBuffTipLayer> tip, int order)
{
    replaceUnlockTip(*tip);
    tip->setName("boost_tip");
    tip->setAnchor(0.5, 0.5);
    tip->setPosition(display().cx, display().cy);
    tip->popUp();
    over.addChild(std::move(tip), order);
}
