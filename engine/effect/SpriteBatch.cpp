#include "engine/effect/SpriteBatch.h"
#include "engine/draw/Pictures.h"
#include <numbers>

SpriteBatch::SpriteBatch(std::string_view picture) : shown(pictures().get(picture)) {}

void SpriteBatch::draw(Canvas &canvas, const Look &look)
{
    const Vec2 middle = shown->size.center();
    const double reach = middle.length();
    Look each = look;
    for (const Copy &copy : copies) {
        const double r = reach * copy.scale;
        if (!canvas.sees(look, {copy.at.x - r, copy.at.y - r, 2 * r, 2 * r}))
            continue;
        const double angle = -copy.turn * std::numbers::pi / 180;
        const double c = std::cos(angle) * copy.scale, s = std::sin(angle) * copy.scale;
        each.at = look.at * Affine{c,
                                   s,
                                   -s,
                                   c,
                                   copy.at.x - c * middle.x + s * middle.y,
                                   copy.at.y - s * middle.x - c * middle.y};
        each.color = look.color * copy.color;
        canvas.picture(each, *shown, shown->size);
    }
}
