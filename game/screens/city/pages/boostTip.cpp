#include "game/screens/city/pages/boostTip.h"

#include "engine/app/Display.h"

void popBoostTip(Node &over, Ref<PopBuffTipLayer> tip)
{
    constexpr int Tag = 1008611, Depth = 200;
    if (Node *before = over.childByTag(Tag))
        before->removeFromParent();
    tip->setTag(Tag);
    tip->setName("boost_tip");
    tip->setAnchor(0.5, 0.5);
    tip->setPosition(display().cx, display().cy);
    tip->popUp();
    over.addChild(std::move(tip), Depth);
}
