#include "engine/text/GlyphCache.h"
#include "engine/text/Fonts.h"
#include <algorithm>
#include <cmath>

GlyphCache &glyphCache()
{
    static GlyphCache instance;
    return instance;
}

const GlyphCache::Glyph &GlyphCache::get(const Key &key, int frame)
{
    const auto eighths = [](double pixels, long most) {
        return std::uint64_t(std::clamp(std::lround(pixels * 8), 0L, most));
    };
    const std::uint64_t id = std::uint64_t(key.font) | std::uint64_t(key.quarter) << 8 |
                             eighths(key.outline, 0x3FF) << 10 | eighths(key.pixels, 0xFFFF) << 20 |
                             std::uint64_t(key.number) << 36;
    auto known = glyphs.find(id);
    if (known == glyphs.end()) {
        const Glyph made = draw(key, frame); // may forget others
        known = glyphs.emplace(id, made).first;
    }
    if (known->second.page >= 0)
        pages[std::size_t(known->second.page)].frame = frame;
    return known->second;
}

int GlyphCache::roomFor(int width, int height, int frame)
{
    if (current >= 0) {
        Page &page = pages[std::size_t(current)];
        if (page.x + width > PageWidth) {
            page.y += page.rowHeight;
            page.x = page.rowHeight = 0;
        }
        if (page.y + height <= PageHeight)
            return current;
    }
    const auto oldest = std::ranges::min_element(pages, {}, &Page::frame);
    if (pages.size() < Plenty || oldest->frame == frame) {
        pages.push_back({make<Texture>(PageWidth, PageHeight)});
        return current = int(pages.size()) - 1;
    }
    current = int(oldest - pages.begin());
    std::erase_if(glyphs, [this](const auto &entry) { return entry.second.page == current; });
    *oldest = {oldest->texture};
    return current;
}

GlyphCache::Glyph GlyphCache::draw(const Key &key, int frame)
{
    const Font::Image image = fonts()[key.font].image(key.number, key.pixels, key.outline, key.quarter / 4.0);
    // An empty rim, so that a stretched glyph fades out softly and its neighbours stay away.
    const int width = image.width + 2, height = image.height + 2;
    if (image.coverage.empty() || width > PageWidth || height > PageHeight)
        return {};
    constexpr std::uint32_t white = 0x00FFFFFF;
    std::vector<std::uint32_t> pixels(std::size_t(width) * height, white);
    for (int row = 0; row < image.height; ++row)
        for (int column = 0; column < image.width; ++column)
            pixels[std::size_t(row + 1) * width + column + 1] |=
                std::uint32_t(image.coverage[std::size_t(row) * image.width + column]) << 24;

    const int number = roomFor(width, height, frame);
    Page &page = pages[std::size_t(number)];
    page.texture->write(page.x, page.y, width, height, pixels.data());
    const Glyph result{page.texture.get(),
                       {double(page.x), double(page.y), double(width), double(height)},
                       {image.left - 1.0, double(image.top - image.height - 1)},
                       number};
    page.x += width;
    page.rowHeight = std::max(page.rowHeight, height);
    return result;
}
