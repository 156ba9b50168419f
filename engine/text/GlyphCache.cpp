/*
 * Keeps drawn glyphs side by side on one texture and remembers where each one lies. A glyph that
 * isn't known is drawn by its font, given a place by makeRoom() and written there, row by row from
 * the top. When the page is full a new one begins and all glyphs are forgotten, so a reference
 * from get() holds only until a later call has to draw.
 */
#include "engine/text/GlyphCache.h"
#include "engine/text/Fonts.h"
#include <algorithm>
#include <cmath>
#include <vector>

namespace
{
constexpr int PageWidth = 2048, PageHeight = 1024, MostHeight = 4096;
}

GlyphCache &glyphCache()
{
    static GlyphCache instance;
    return instance;
}

const GlyphCache::Glyph &GlyphCache::get(const Key &key, int frame)
{
    // Sizes are told apart by eighths of a pixel: 20.3 becomes 162, as does 20.25, and both share
    // one image. The clamp keeps a size within its own bits.
    const auto eighths = [](double pixels, long most) {
        return std::uint64_t(std::clamp(std::lround(pixels * 8), 0L, most));
    };
    const std::uint64_t id = std::uint64_t(key.font) | std::uint64_t(key.quarter) << 8 |
                             eighths(key.outline, 0x3FF) << 10 | eighths(key.pixels, 0xFFFF) << 20 |
                             std::uint64_t(key.number) << 36;
    auto known = glyphs.find(id);
    if (known == glyphs.end()) {
        const Glyph made = draw(key, frame); // may forget others
        // Entered only after drawing, which may empty the map. Glyphs without an image are kept,
        // too, and not drawn again.
        known = glyphs.emplace(id, made).first;
    }
    return known->second;
}

void GlyphCache::makeRoom(int width, int height, int frame)
{
    if (x + width > PageWidth) {
        // The next row begins below the tallest glyph of this one.
        y += rowHeight;
        x = rowHeight = 0;
    }
    if (page && y + height <= page->height())
        return;
    const bool isTooSmall = page && (frame == begunIn || frame == begunIn + 1); // for even one screen
    // A page that filled up within two frames is followed by one twice as high, from 1024 up to
    // 4096; one that lasted longer, by one of its own size.
    page = make<Texture>(PageWidth,
                         !page ? PageHeight : std::min(MostHeight, page->height() * (isTooSmall ? 2 : 1)));
    glyphs.clear();
    begunIn = frame;
    x = y = rowHeight = 0;
}

GlyphCache::Glyph GlyphCache::draw(const Key &key, int frame)
{
    const Font::Image image = fonts()[key.font].image(key.number, key.pixels, key.outline, key.quarter / 4.0);
    // An empty rim, so that a stretched glyph fades out softly and its neighbours stay away.
    const int width = image.width + 2, height = image.height + 2;
    // Measured against the lowest page there is, so whatever passes fits on an empty one.
    if (image.coverage.empty() || width > PageWidth || height > PageHeight)
        return {};
    // Pixels without coverage are white as well, so that blending with them doesn't darken the
    // edges. Coverage goes into the top byte: 0x80 gives 0x80FFFFFF.
    constexpr std::uint32_t white = 0x00FFFFFF;
    std::vector<std::uint32_t> pixels(std::size_t(width) * height, white);
    for (int row = 0; row < image.height; ++row)
        for (int column = 0; column < image.width; ++column)
            pixels[std::size_t(row + 1) * width + column + 1] |=
                std::uint32_t(image.coverage[std::size_t(row) * image.width + column]) << 24;

    makeRoom(width, height, frame);
    page->write(x, y, width, height, pixels.data());
    // The place counts from the pen to the lower left corner, rim included: with top 10 and height
    // 12 the glyph ends at -2 and its rim at -3.
    const Glyph result{page.get(),
                       {double(x), double(y), double(width), double(height)},
                       {image.left - 1.0, double(image.top - image.height - 1)}};
    x += width;
    rowHeight = std::max(rowHeight, height);
    return result;
}
