/*
 * Sends a sprite along a parabola between two points, turning it along its path, and removes it at
 * the end.
 */
#include "game/screens/troops/shots.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include <cmath>
#include <numbers>

void shoot(Node &air, std::string_view picture, Vec2 from, Vec2 to)
{
    auto shot = make<Sprite>(picture);
    shot->setAnchor(0.5, 0.5);
    shot->setPosition(from);
    const Vec2 way = to - from;
    // The arc rises by a quarter of this at half way: a distance of 200 gives 140, so 35.
    const double height = way.length() * 0.7;
    shot->run(sequence(during(ShotTime,
                              [&shot = *shot, from, way, height](double part) {
                                  shot.setPosition(from + way * part + Vec2{0, height * part * (1 - part)});
                                  // The vertical slope of that arc, its derivative by `part`.
                                  const double climb = way.y + height * (1 - 2 * part);
                                  shot.setRotation(-std::atan2(climb, way.x) * 180 / std::numbers::pi);
                              }),
                       vanish()));
    air.addChild(std::move(shot), 1000);
}
