#pragma once
#include "engine/text/TextLayout.h"
#include <vector>

// A paragraph as the fonts draw it, before it is cut into lines. Characters count from its first one.
struct ShapedParagraph {
    struct Glyph {
        std::uint32_t number;
        int character, count; // what it shows
        double advance;
        Vec2 shift;
    };
    // Neighbours of one look, face and direction; the glyphs stand from left to right.
    struct Item {
        int from, to, font, run;
        int level; // odd ones are read from right to left
        std::vector<Glyph> glyphs;
    };
    std::vector<Item> items;    // in reading order
    std::vector<double> widths; // of each character; a glyph's whole width is its first character's
    std::vector<bool> starts;   // whether a glyph begins at the character
    bool leftwards = false;
};

// The numbers say which run each character belongs to.
ShapedParagraph shapeParagraph(std::u32string_view, const int *runNumbers,
                               const std::vector<TextLayout::Run> &);
