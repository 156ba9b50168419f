#include "game/screens/map/HomeArrow.h"
#include "engine/app/Display.h"
#include "game/core/text/I18n.h"
#include "game/screens/home/AllTimeQueueView.h"
#include "game/screens/home/MainLayer.h"
#include <numbers>

namespace
{
// How far it keeps from the screen's edges: clear of the columns of buttons, the place and the bottom bar.
constexpr double Flank = 140, Top = 190, Foot = 200;
constexpr double Around = 42; // from the middle of the button to its arrow
constexpr double PointsAKilometre = 50;

double timersHeight()
{
    const AllTimeQueueView *timers = gMainLayer() ? gMainLayer()->timers() : nullptr;
    return timers && timers->isVisible() ? timers->allHighe() + 56 : 0; // with their tab
}
}

HomeArrow::HomeArrow(std::function<void()> goHome)
{
    button = make<Button>("map_way.png", std::move(goHome));
    button->setName("btn_home_arrow");
    addChild(button);
    arrow = make<Sprite>("map_way_arrow.png");
    addChild(arrow, 1);
    distance = make<Label>("", "number");
    addChild(distance, 1);
}

void HomeArrow::pointAt(Vec2 way, double zoom)
{
    const Vec2 middle = display().size.center(), onScreen = way * zoom;
    setVisible(std::abs(onScreen.x) > middle.x || std::abs(onScreen.y) > middle.y - 80);
    if (!isVisible())
        return;
    // Where the line to the city leaves the part of the screen that is free.
    const double x = middle.x - Flank, y = way.y > 0 ? display().height - Top - middle.y
                                                     : std::max(0.0, middle.y - Foot - timersHeight());
    const double part = std::min(x / std::max(1.0, std::abs(way.x)), y / std::max(1.0, std::abs(way.y)));
    setPosition(middle + way * part);

    const Vec2 towards = way * (1 / way.length());
    arrow->setPosition(towards * Around);
    arrow->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi);
    distance->setText(i18n("map_distance", {{"km", std::int64_t(way.length() / PointsAKilometre)}}));
    distance->setPosition(0, towards.y < -0.5 ? 44 : -44);
}
