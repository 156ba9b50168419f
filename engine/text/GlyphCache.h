#pragma once
#include "engine/base/Geometry.h"
#include "engine/draw/Texture.h"
#include <cstdint>
#include <unordered_map>

// The glyphs that were drawn before, in one texture that all texts share: a whole page's texts leave in
// few calls. When it is full, an empty one takes its place.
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
    // Good until the next one is asked for.
    const Glyph &get(const Key &, int frame);

private:
    Glyph draw(const Key &, int frame);
    void makeRoom(int width, int height, int frame);

    std::unordered_map<std::uint64_t, Glyph> glyphs;
    Ref<Texture> page;
    int begunIn = 0; // which frame
    int x = 0, y = 0, rowHeight = 0;
};

GlyphCache &glyphCache();
