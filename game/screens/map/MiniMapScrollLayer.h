#pragma once
#include "engine/widget/ScrollView.h"
#include "game/core/MapPoint.h"
#include "game/ui/UIViewController.h"
#include <functional>

// The kingdom on one page, wider than the screen. A tap dives to that place of the map.
class MiniMapScrollLayer : public SimpleControllerBase
{
private:
    void loadView() override;
    void addSwitch(const char *button, std::function<void(bool shown)>);
    void dive(Vec2 finger, MapPoint);

    Part<ScrollView> scroll_map{this, "scroll_map"};
    bool isHaveTouch = false;
};
