/*
 * Draws one picture once for each entry of `copies`, in their order, under the node's own look.
 */
#include "engine/effect/SpriteBatch.h"
#include "engine/draw/Pictures.h"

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
        // Read from the right: the middle moves to the origin first, so a copy turns and grows
        // about its centre.
        each.at = look.at * Affine::moved(copy.at) * Affine::turned(copy.turn, {copy.scale, copy.scale}) *
                  Affine::moved(middle * -1);
        each.color = look.color * copy.color;
        canvas.picture(each, *shown, shown->size);
    }
}
