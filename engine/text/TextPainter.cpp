/*
 * Paints a finished layout with glyphs from the shared cache, drawn at the size they have on the
 * screen. draw() leaves out what can't be seen, asks sharpness() for the size in pixels and goes
 * over the glyphs three times: shadows, outlines, letters. Text that stands upright and at its
 * drawn size is set on whole pixels; otherwise the glyphs are turned or stretched with the node.
 */
#include "engine/text/TextPainter.h"
#include "engine/app/Display.h"
#include "engine/text/Fonts.h"
#include "engine/text/GlyphCache.h"
#include "engine/text/TextLayout.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace
{

// A vivid colour keeps its hue, but stands out without glaring: outlined letters lie on dark ground, plain
// ones on paper.
Color legible(Color color, bool outlined)
{
    constexpr int Vivid = 120, Glaring = 200, DarkGround = 165, Paper = 130;
    constexpr Color Ink{58, 42, 22};
    const auto [least, most] = std::minmax({color.r, color.g, color.b});
    const int light = color.grey().r;
    if (most - least < Vivid)
        return color;
    Color legible = color;
    // On dark ground, White is mixed in until the grey value reaches DarkGround: from 75 it takes
    // 90 / 180, a half. Lighter colours would give a negative share, which the 0.0 stops.
    if (outlined)
        legible =
            mix(color, White,
                std::max(most - least > Glaring ? 0.35 : 0.0, double(DarkGround - light) / (255 - light)));
    else if (light < Paper)
        legible = mix(color, Ink, 0.3);
    // Mixing would change the alpha as well, so the colour's own is put back.
    return {legible.r, legible.g, legible.b, color.a};
}

// The look's colour turns into the other one from the top of a capital letter down to the baseline.
struct Span {
    double foot, top;
};
void shaded(Canvas &canvas, Look look, const GlyphCache::Glyph &glyph, const Rect &box, Span span, Color foot)
{
    // The corners carry the colour from here on, so the look must not tint them again.
    const Color head = std::exchange(look.color, White);
    const auto color = [&](double y) {
        return mix(foot, head, std::clamp((y - span.foot) / (span.top - span.foot), 0.0, 1.0));
    };
    const double u = 1.0 / glyph.texture->width(), v = 1.0 / glyph.texture->height();
    const Rect &part = glyph.part;
    // x and y go from 0 to 1 over the box. y is turned around for the texture, whose rows count
    // downwards.
    const auto corner = [&](double x, double y) {
        return Canvas::Corner{{box.x + x * box.width, box.y + y * box.height},
                              {(part.x + x * part.width) * u, (part.y + (1 - y) * part.height) * v},
                              color(box.y + y * box.height)};
    };
    canvas.shape(look, {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)}, glyph.texture);
}

}

double TextPainter::sharpness(const Affine &at)
{
    // The root of the area's growth: one scale for both directions, whatever the turn.
    const double now = std::sqrt(std::abs(at.a * at.d - at.b * at.c));
    // While a text grows or shrinks, its glyphs are stretched, or every frame would fill the cache
    // with a new size. Once two calls see the same scale, they are drawn sharply at it. Beyond 1.2
    // times the drawn size they'd look too coarse to wait: drawn at 1, a text keeps its glyphs at
    // 1.1 but not at 1.25.
    if (drawnAt == 0 || std::abs(now - seen) < 1e-4)
        drawnAt = now;
    else if (now > drawnAt * 1.2)
        drawnAt = std::max(now, display().contentScaleFactor);
    seen = now;
    return drawnAt;
}

void TextPainter::draw(Canvas &canvas, const Look &look, const TextLayout &text, Vec2 origin)
{
    const Size size = text.size();
    // The 8 on each side leave room for outlines and shadows, which reach beyond the text's size.
    const Rect around{origin.x - 8, origin.y - 8, size.width + 16, size.height + 16};
    if (text.glyphs().empty() || !canvas.sees(look, around))
        return;
    const double scale = sharpness(look.at);
    // A node scaled down to nothing would lead to a division by zero below.
    if (scale <= 0)
        return;
    // From pixels of the drawn glyphs to the screen: no change at all unless the text is turned or moves.
    Affine at = look.at * Affine{1 / scale, 0, 0, 1 / scale, origin.x, origin.y};
    // d is near -1, as the layout counts upwards and the screen downwards.
    const bool upright = std::abs(at.b) + std::abs(at.c) + std::abs(at.a - 1) + std::abs(at.d + 1) < 1e-3;
    if (upright)
        at = {1, 0, 0, -1, std::round(at.x), std::round(at.y)};

    const auto paint = [&](const TextLayout::Glyph &glyph, const TextStyle &style, double outline, Vec2 shift,
                           Color top, Color foot) {
        Vec2 pen = (glyph.at + shift) * scale;
        int quarter = 0;
        if (upright) {
            // The eighth rounds to the nearest quarter of a pixel: 10.4 gives pixel 10 and quarter
            // 2, while 10.9 gives pixel 11 and quarter 0. Letters keep their distances that way
            // and stay sharp.
            const double whole = std::floor(pen.x + 0.125);
            // Chinese characters stand far enough apart to do without.
            if (!Fonts::isIdeographic(glyph.font))
                quarter = std::min(3, int((pen.x + 0.125 - whole) * 4));
            pen = {whole, std::round(pen.y)};
        }
        // The reference lasts only until the next get(), so the glyph is painted before another is
        // asked for.
        const GlyphCache::Glyph &drawn = glyphCache().get(
            {glyph.font, glyph.number, style.size * scale, outline * scale, quarter}, canvas.frame());
        if (!drawn.texture)
            return;
        const Rect box{pen.x + drawn.corner.x, pen.y + drawn.corner.y, drawn.part.width, drawn.part.height};
        Look own{at, top, look.blend, look.grey};
        if (look.grey) {
            own.color = top.grey();
            foot = foot.grey();
        }
        // One colour from top to foot needs no corners of its own.
        if (own.color == foot)
            return canvas.box(own, drawn.texture, drawn.part, box);

        shaded(canvas, own, drawn, box, {pen.y, pen.y + style.size * scale * Fonts::CapHeight}, foot);
    };

    // All shadows, then all outlines, then the letters: none may cover its neighbour.
    const Color fade{255, 255, 255, look.color.a};
    // What lies under the letters fades sooner than they do, so as not to shine through.
    const Color fadeBelow = fade * fade;
    enum Layer { Shadows, Outlines, Letters };
    for (const Layer layer : {Shadows, Outlines, Letters})
        for (const TextLayout::Glyph &glyph : text.glyphs()) {
            const TextLayout::Run &run = text.runs()[std::size_t(glyph.run)];
            const TextStyle &style = run.style;
            if (glyph.font < 0) {
                // Pictures come with the letters, above every outline. They take only the node's
                // alpha, not its colour, and aren't set on whole pixels.
                if (layer == Letters && run.picture)
                    canvas.picture({look.at * Affine{run.pictureScale(), 0, 0, run.pictureScale(),
                                                     origin.x + glyph.at.x, origin.y + glyph.at.y},
                                    fade, look.blend, look.grey},
                                   *run.picture, run.picture->size);
            } else if (layer == Letters) {
                // The node's colour tints letters alone; outlines and shadows keep theirs and just
                // fade with it.
                const Color color = legible(style.color * look.color, style.outlineWidth > 0);
                paint(glyph, style, 0, {}, color, color * style.shade);
            } else if (layer == Outlines && style.outlineWidth > 0) {
                const Color color = style.outline * fadeBelow;
                paint(glyph, style, style.outlineWidth, {}, color, color);
            } else if (layer == Shadows && style.shadow.a > 0) {
                const Color color = style.shadow * fadeBelow;
                // The shadow is as wide as the outlined letter, or the outline would hide more of
                // it.
                paint(glyph, style, style.outlineWidth, style.shadowOffset, color, color);
            }
        }
}
