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
    };
    struct Key {
        int font;
        std::uint32_t number;
        double pixels, outline;
        int quarter; // how far the pen stands behind a full pixel
    };
    const Glyph &get(const Key &);

private:
    struct Page {
        Ref<Texture> texture;
        int x = 0, y = 0, rowHeight = 0;
    };
    static constexpr int PageSize = 1024;

    Glyph draw(const Key &);

    std::unordered_map<std::uint64_t, Glyph> glyphs;
    std::vector<Page> pages;
};

GlyphCache &glyphCache();
