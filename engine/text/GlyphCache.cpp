#include "engine/text/GlyphCache.h"
#include "engine/text/Fonts.h"
#include <algorithm>
#include <cmath>

GlyphCache &glyphCache()
{
    static GlyphCache instance;
    return instance;
}

const GlyphCache::Glyph &GlyphCache::get(const Key &key)
{
    const auto eighths = [](double pixels, int most) {
        return std::uint64_t(std::clamp(std::lround(pixels * 8), 0L, long(most)));
    };
    const std::uint64_t id = std::uint64_t(key.font) | std::uint64_t(key.quarter) << 8 |
                             eighths(key.outline, 0x3FF) << 10 | eighths(key.pixels, 0xFFFF) << 20 |
                             std::uint64_t(key.number) << 36;
    const auto [place, isNew] = glyphs.try_emplace(id);
    if (isNew)
        place->second = draw(key);
    return place->second;
}

GlyphCache::Glyph GlyphCache::draw(const Key &key)
{
    const Font::Image image = fonts()[key.font].image(key.number, key.pixels, key.outline, key.quarter / 4.0);
    // An empty rim, so that a stretched glyph fades out softly and its neighbours stay away.
    const int width = image.width + 2, height = image.height + 2;
    if (image.coverage.empty() || width > PageSize || height > PageSize)
        return {};
    if (!pages.empty() && pages.back().x + width > PageSize) {
        Page &page = pages.back();
        page.y += page.rowHeight;
        page.x = page.rowHeight = 0;
    }
    if (pages.empty() || pages.back().y + height > PageSize)
        pages.push_back({make<Texture>(PageSize, PageSize)});
    Page &page = pages.back();

    constexpr std::uint32_t white = 0x00FFFFFF;
    std::vector<std::uint32_t> pixels(std::size_t(width) * height, white);
    for (int row = 0; row < image.height; ++row)
        for (int column = 0; column < image.width; ++column)
            pixels[std::size_t(row + 1) * width + column + 1] |=
                std::uint32_t(image.coverage[std::size_t(row) * image.width + column]) << 24;
    page.texture->write(page.x, page.y, width, height, pixels.data());
    const Glyph result{page.texture.get(),
                       {double(page.x), double(page.y), double(width), double(height)},
                       {image.left - 1.0, double(image.top - image.height - 1)}};
    page.x += width;
    page.rowHeight = std::max(page.rowHeight, height);
    return result;
}
