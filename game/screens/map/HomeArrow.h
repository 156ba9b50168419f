#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include <functional>

// At the edge of the screen: where the player's own city lies, how far it is, and a tap goes there.
class HomeArrow : public Node
{
public:
    explicit HomeArrow(std::function<void()> goHome);

    // The way from the middle of the screen, in points of the map at this zoom. A city in sight needs none.
    void pointAt(Vec2 way, double zoom);

    // Where it stands on a screen that is free above the foot, but for the running times: at the edge, on
    // the side of the way, and never before the place that the player looks at.
    static Vec2 placeOn(Size screen, Vec2 way, double foot, const Rect &timers);

private:
    void keepClear();

    Vec2 way;
    Ref<Button> button;
    Ref<Sprite> arrow;
    Ref<Label> distance;
};
