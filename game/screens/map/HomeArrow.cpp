#include "game/screens/map/HomeArrow.h"
#include "engine/app/Display.h"
#include "game/core/text/I18n.h"
#include "game/screens/home/AllTimeQueueView.h"
#include "game/screens/home/MainLayer.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{
// How far it keeps from the screen's edges: clear of the columns of buttons and the place above them.
constexpr double Flank = 140, Top = 190, Foot = 55;
constexpr double BottomBar = 145;
constexpr double Around = 42; // from the middle of the button to its arrow
constexpr double PointsAKilometre = 50;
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
    everyFrame([this](double) { keepClear(); });
}

void HomeArrow::pointAt(Vec2 towards, double zoom)
{
    way = towards;
    const Vec2 middle = display().size.center(), onScreen = way * zoom;
    setVisible(std::abs(onScreen.x) > middle.x || std::abs(onScreen.y) > middle.y - 80);
    if (!isVisible())
        return;
    const Vec2 ahead = way * (1 / way.length());
    arrow->setPosition(ahead * Around);
    arrow->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi);
    distance->setText(i18n("map_distance", {{"km", std::int64_t(way.length() / PointsAKilometre)}}));
    distance->setPosition(0, ahead.y < -0.5 ? 44 : -44);
    keepClear();
}

// The bars may slide away, and the running times grow and fold, while the map stands still.
void HomeArrow::keepClear()
{
    const MainLayer *screen = gMainLayer();
    const AllTimeQueueView *timers = screen ? screen->timers() : nullptr;
    const double bar = BottomBar + (screen ? screen->bottom().position().y : 0);
    setPosition(placeOn(display().size, way, std::max(0.0, bar) + Foot, timers ? timers->area() : Rect{}));
}

Vec2 HomeArrow::placeOn(Size screen, Vec2 way, double foot, const Rect &timers)
{
    const Vec2 middle = screen.center();
    const Vec2 room{middle.x - Flank, way.y > 0 ? screen.height - Top - middle.y : middle.y - foot};
    const Vec2 edge = middle + way * std::min(room.x / std::max(1.0, std::abs(way.x)),
                                              room.y / std::max(1.0, std::abs(way.y)));
    constexpr double Margin = 60;
    const Rect taken{timers.x - Margin, timers.y, timers.width + 2 * Margin, timers.height + Margin};
    if (timers.height <= 0 || !taken.contains(edge))
        return edge;
    // Beside them when it is well below the middle, else above them.
    constexpr double Clear = 130;
    if (middle.y - edge.y < Clear)
        return {edge.x, taken.y + taken.height};
    return {timers.center().x < middle.x ? taken.x + taken.width : taken.x, edge.y};
}
