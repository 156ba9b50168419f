/*
 * Measures labels through their size and layout, and draws them on a canvas to compare pixels with
 * what the layout promised. GlyphCache is asked directly, with frame numbers made up by the test,
 * to see when its textures grow. Rich text is touched at the place of a chosen glyph, the way a
 * finger would reach it.
 */
#include "engine/text/Label.h"
#include "engine/text/Fonts.h"
#include "engine/text/GlyphCache.h"
#include "engine/text/RichText.h"
#include "phone/Drawn.h"
#include <SDL_image.h>
#include <algorithm>
#include <filesystem>
#include <gtest/gtest.h>
#include <string>
#include <unistd.h>
#include <vector>

namespace
{

// The part of a picture that is bright, from its upper left corner.
Rect brightPart(Canvas &canvas)
{
    // The process id keeps test processes that run side by side from sharing a file.
    const std::string file =
        std::filesystem::temp_directory_path() / ("label" + std::to_string(getpid()) + ".png");
    EXPECT_TRUE(canvas.save(file));
    SDL_Surface *picture = IMG_Load(file.c_str());
    std::filesystem::remove(file);
    // The limits start inside out, so the first bright pixel sets all four. Right and bottom lie
    // one past the last bright pixel, which makes the differences widths. A picture without any
    // bright pixel gives a negative size.
    int left = picture->w, right = 0, top = picture->h, bottom = 0;
    for (int y = 0; y < picture->h; ++y)
        for (int x = 0; x < picture->w; ++x) {
            // Rows are stepped by pitch, as a surface may pad them beyond width times bytes per
            // pixel.
            const Uint8 *pixel = static_cast<Uint8 *>(picture->pixels) + y * picture->pitch +
                                 x * picture->format->BytesPerPixel;
            if (pixel[0] < 128)
                continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    SDL_FreeSurface(picture);
    return {double(left), double(top), double(right - left), double(bottom - top)};
}

}

TEST(Label, SizeFollowsTheTextUntilABoxIsGiven)
{
    const auto label = make<Label>("12");
    const Size two = label->size();
    EXPECT_GT(two.width, 10);
    label->setText("1212");
    // Digits share one width, so four of them take twice the room of two.
    EXPECT_NEAR(label->width(), two.width * 2, 0.01);
    EXPECT_EQ(label->height(), two.height);

    label->setSize(40, 50);
    label->setText("121212");
    EXPECT_EQ(label->size(), (Size{40, 50}));
    // The given box holds the label's size but not its text, which runs over until shrinking is
    // turned on.
    EXPECT_GT(label->layout().size().width, 40);
    label->setShrink(true);
    EXPECT_LE(label->layout().size().width, 40.01);

    label->releaseSize();
    // Releasing the size lets the label follow its six digits again, three times the first two.
    EXPECT_NEAR(label->width(), two.width * 3, 0.01);
}

TEST(Label, DrawsCapitalsWhereItsLayoutSays)
{
    const TextStyle even{.size = 40}, shaded{.size = 40, .shade = Color::parse("#f0d0a0")};
    for (const TextStyle &style : {even, shaded})
        for (const double scale : {1.0, 1.5}) {
            const auto label = make<Label>("HHH", style);
            label->setPosition(100, 50);
            Canvas canvas(300, 150);
            canvas.begin(Black);
            // The matrix turns the upward y of the nodes into the downward y of the picture: a
            // height y lands at 150 - y * scale.
            label->visit(canvas, {{scale, 0, 0, -scale, 0, 150}});
            const Rect drawn = brightPart(canvas);
            // The label is centred on y 50, so its lower edge is half its height below, and the
            // baseline is counted up from there.
            const double baseline = 50 - label->height() / 2 + label->layout().lines()[0].baseline;
            EXPECT_NEAR(drawn.y + drawn.height, 150 - baseline * scale, 1.01);
            // An H stands on the baseline and ends at the height of the capitals, so its bright
            // part measures both. The tolerance allows for one pixel of smoothing.
            EXPECT_NEAR(drawn.height, 40 * Fonts::CapHeight * scale, 1.01);
            EXPECT_NEAR(drawn.center().x, 100 * scale, 1.01);
        }
}

TEST(GlyphCache, GrowsOnlyForAScreenThatNeedsIt)
{
    GlyphCache cache;
    const int face = fonts().choose('A', true);
    // How many textures the frame takes; the canvas holds them likewise.
    const auto draw = [&](int frame, int from, int to) {
        // The references keep the textures alive, so comparing lists later can't mistake a new
        // texture at an old address for the same one.
        std::vector<Ref<Texture>> used;
        for (int glyph = from; glyph < to; ++glyph)
            if (Texture *texture = cache.get({face, std::uint32_t(glyph), 100, 0, 0}, frame).texture)
                if (used.empty() || used.back() != texture)
                    used.emplace_back(texture);
        return used;
    };
    const int height = draw(0, 40, 140).back()->height();
    // Each frame needs 100 glyphs that the frames before didn't, 140 to 239 in the first. The room
    // of older glyphs has to be used again instead of growing the texture.
    for (int frame = 1; frame < 20; ++frame)
        EXPECT_EQ(draw(frame, 40 + frame * 100, 140 + frame * 100).back()->height(), height);
    // Now 700 glyphs are needed in one frame, and several frames in a row give the cache time to
    // settle on a texture that holds them all.
    for (int frame = 100; frame < 106; ++frame)
        draw(frame, 40, 740);
    const auto last = draw(106, 40, 740);
    EXPECT_EQ(last.size(), 1u);
    EXPECT_EQ(draw(107, 40, 740), last);
}

TEST(Label, AnIconStandsBeforeItsWordsAndGoesWithThem)
{
    const auto price = make<Label>("12");
    const Size words = price->size();
    price->setIcon("coin.png");
    // The icon must add more than half of the text's height to the width.
    EXPECT_GT(price->width(), words.width + words.height / 2);
    EXPECT_EQ(price->text(), "12");
    price->setText("");
    // Without words the icon takes no room either.
    EXPECT_EQ(price->width(), 0);
}

TEST(Label, VividColoursStandOutFromTheirGround)
{
    // The outline decides which ground the colour is fitted to: with one it is lightened where
    // needed, without one it is darkened.
    struct {
        double outline;
        Color given, shown;
    } const cases[] = {{2, {12, 95, 223}, {125, 170, 238}},   // deep blue, on a dark page
                       {0, {255, 0, 0}, {196, 13, 7}},        // pure red, on paper
                       {2, {255, 255, 0}, {255, 255, 89}},    // pure yellow glares
                       {2, {255, 217, 122}, {255, 217, 122}}, // what can be read stays
                       {2, {99, 99, 99}, {99, 99, 99}}};      // and so does what shall recede
    for (const auto &each : cases) {
        TextStyle style;
        style.size = 60;
        style.color = each.given;
        style.outlineWidth = each.outline;
        const auto letter = make<Label>("I", style);
        letter->setPosition(40, 50);
        const Drawn drawn(letter, 80, 100);
        int matching = 0;
        for (int x = 0; x < 80; ++x) {
            const Color c = drawn.at(x, 50), wanted = each.shown;
            // A pixel matches if its three channels differ by less than 12 in sum, which leaves
            // out the smoothed edges and the outline. More than three such pixels in the row
            // through the letter's middle prove that its stem has the colour.
            matching += std::abs(c.r - wanted.r) + std::abs(c.g - wanted.g) + std::abs(c.b - wanted.b) < 12;
        }
        EXPECT_GT(matching, 3) << int(each.given.r) << " " << int(each.given.g);
    }
}

TEST(RichText, CallsBackForTheWordThatWasTapped)
{
    const auto text = make<RichText>();
    int taps = 0;
    text->add("Attacked by ").add("Tom", "text", [&] {
        ++taps;
        // The callback destroys the run that holds it, so touch must not depend on that run
        // afterwards.
        text->clear(); // harmless, though the callback lives in it
    });
    // Touches just inside the first glyph of the given run. The point goes from the text's own
    // coordinates through textOrigin to world coordinates. The end of the touch is sent only if
    // its beginning was taken.
    const auto tap = [&](int run) {
        for (const TextLayout::Glyph &glyph : text->layout().glyphs())
            if (glyph.run == run) {
                const Vec2 point = text->worldPoint(Vec2{glyph.left + 1, 5} + text->textOrigin());
                const Touch touch{0, point, point, point};
                if (text->touch(TouchPhase::Began, touch))
                    text->touch(TouchPhase::Ended, touch);
                // The loop has to end here, because the callback may have cleared the glyphs it
                // walks over.
                return;
            }
    };
    tap(0);
    EXPECT_EQ(taps, 0);
    tap(1);
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(text->width(), 0);
}
