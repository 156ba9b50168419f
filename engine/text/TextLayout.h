#pragma once
#include "engine/draw/Picture.h"
#include "engine/text/TextStyle.h"
#include <cstdint>
#include <string>
#include <vector>

// Start is the left side, and the right one in languages that are written from there.
enum class TextAlign { Start, Center, End, Left, Right };

// The room for a text. 0 means no limit.
struct TextRoom {
    double width = 0; // longer lines are wrapped
    int lines = 0;    // the last one ends with " ..." when there is more
    TextAlign align = TextAlign::Start;
};

// A text made ready for the screen: every glyph has its place. It knows its size before anybody shows it,
// and needs no window. Characters are counted from 0, as a reader counts code points.
class TextLayout
{
public:
    // Neighbours of different looks. A run may be a picture instead of a text.
    struct Run {
        std::string text;
        TextStyle style;
        PicturePtr picture;
    };
    struct Glyph {
        std::uint32_t number;
        int font; // -1: the run's picture
        int run, character;
        Vec2 at; // the pen's place
        double advance;
        bool leftwards;
    };
    struct Line {
        int from, to; // characters
        std::size_t glyphs, glyphsEnd;
        double left, width, baseline, bottom, height;
    };

    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle &, const TextRoom & = {});
    TextLayout(std::vector<Run>, const TextRoom & = {});

    Size size() const { return extent; }
    const std::vector<Run> &runs() const { return parts; }
    const std::vector<Glyph> &glyphs() const { return placed; }
    const std::vector<Line> &lines() const { return rows; }
    bool wasCut() const { return shortened; }

private:
    struct Characters;
    struct Item;

    void arrange(const Characters &, const TextRoom &);
    void cut(const Characters &, const TextRoom &);
    void arrangeParagraph(const Characters &, int from, int to, const TextRoom &);
    void placeLine(const std::vector<Item> &, const Characters &, int from, int to);
    void finish(const TextRoom &);

    std::vector<Run> parts;
    std::vector<Glyph> placed;
    std::vector<Line> rows;
    Size extent;
    bool shortened = false;
};
