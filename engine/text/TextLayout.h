#pragma once
#include "engine/draw/Picture.h"
#include "engine/text/TextStyle.h"
#include <cstdint>
#include <string>
#include <vector>

struct ShapedParagraph;

// Start is the left side, and the right one in languages that are written from there.
enum class TextAlign { Start, Center, End, Left, Right };
// Left, Center or Right.
TextAlign sideOf(TextAlign);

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
        PicturePtr picture = nullptr;
        double pictureHeight = 0; // 0 for its own

        double pictureScale() const;
        void scale(double);
    };
    struct Glyph {
        std::uint32_t number;
        int font; // -1: the run's picture
        int run;
        int character, count; // the first one that it shows, and how many
        Vec2 at;              // the pen's place
        double left, advance; // its part of the line
        bool leftwards;
    };
    struct Line {
        int from, to; // characters
        std::size_t glyphs, glyphsEnd;
        double left, width, baseline, bottom, height;
        bool leftwards;
    };
    // Where one types: the lower end of a standing line.
    struct Caret {
        Vec2 foot;
        double height;
    };

    TextLayout() = default;
    TextLayout(std::string_view text, const TextStyle &, const TextRoom & = {});
    TextLayout(std::vector<Run>, const TextRoom & = {});

    Size size() const { return extent; }
    const std::vector<Run> &runs() const { return parts; }
    const std::vector<Glyph> &glyphs() const { return placed; }
    const std::vector<Line> &lines() const { return rows; }
    // With its " ..." where it was cut.
    std::string shownText() const;
    bool wasCut() const { return shortened; }

    // The place before a character, or behind the last one; and the one nearest to a point.
    Caret caret(int character) const;
    int caretAt(Vec2) const;
    // The run whose text is at the point, or -1.
    int runAt(Vec2) const;

private:
    struct Characters;

    void arrange(const Characters &, const TextRoom &);
    void cut(const Characters &, const TextRoom &);
    void arrangeParagraph(std::u32string_view, const int *runNumbers, int firstRun, int offset,
                          const TextRoom &);
    void placeLine(const ShapedParagraph &, int from, int to, int firstRun, int offset);
    void finish(const TextRoom &);
    std::size_t lineAt(double y) const;

    std::vector<Run> parts;
    std::u32string shown;
    std::vector<Glyph> placed;
    std::vector<Line> rows;
    Size extent;
    bool shortened = false;
};
