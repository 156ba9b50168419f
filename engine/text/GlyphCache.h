#pragma once
#include "engine/base/Geometry.h"
#include "engine/draw/Texture.h"
#include <cstdint>
#include <unordered_map>
#include <vector>

// The glyphs that were drawn before, in a few textures that all texts share: a whole page's texts leave in
// few calls.
class GlyphCache
{
public:
    struct Glyph {
        Texture *texture = nullptr; // none for a blank
        Rect part;
        Vec2 corner; // from the pen to the lower left corner, in pixels
        int page = -1;
    };
    struct Key {
        int font;
        std::uint32_t number;
        double pixels, outline;
        int quarter; // how far the pen stands behind a full pixel
    };
    // Good until the frame ends. A full texture is used anew when no glyph of it was drawn in this frame.
    const Glyph &get(const Key &, int frame);

    std::size_t pageCount() const { return pages.size(); }

private:
    struct Page {
        Ref<Texture> texture;
        int frame = 0; // that used it last
        int x = 0, y = 0, rowHeight = 0;
    };
    static constexpr int PageWidth = 2048, PageHeight = 1024;
    static constexpr std::size_t Plenty = 3; // pages

    Glyph draw(const Key &, int frame);
    int roomFor(int width, int height, int frame);

    std::unordered_map<std::uint64_t, Glyph> glyphs;
    std::vector<Page> pages;
    int current = -1;
};

GlyphCache &glyphCache();
