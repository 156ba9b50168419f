#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct FT_FaceRec_;
struct hb_font_t;

// One face of a font file. Its measures are parts of the letter size.
class Font
{
public:
    Font(const std::string &path, std::string_view family);
    Font(const Font &) = delete;
    ~Font();

    bool usable() const { return face; }
    bool has(char32_t) const;
    hb_font_t *shaper() const { return shaping; }
    double unit() const { return 1.0 / perEm; } // of the shaper's numbers

    // A glyph as the screen needs it: how much of each pixel it covers, from the upper left one on.
    struct Image {
        int left = 0, top = 0, width = 0, height = 0; // from the pen to the upper left corner
        std::vector<std::uint8_t> coverage;
    };
    // An outline is drawn around the glyph and under it. The shift moves the glyph within its first pixel.
    Image image(std::uint32_t glyph, double pixels, double outline, double shift) const;

private:
    FT_FaceRec_ *face = nullptr;
    hb_font_t *shaping = nullptr;
    int perEm = 1000;
    bool hinted = false;
};

// The game's typefaces, which share all characters between them. A phone may bring its own font files
// among the game's; otherwise the system's are used.
class Fonts
{
public:
    Fonts();
    ~Fonts();

    // The language of the game ("en", "ar", "zh_CN", "zh_TW"): it decides between the Chinese faces and
    // says on which side lines start.
    void setLanguage(std::string_view);
    const std::string &language() const { return tongue; }
    bool rightToLeft() const { return leftwards; }

    // The face for a character. Marks, blanks and stops stay in the face of the text before them.
    int choose(char32_t, bool bold, int previous = -1);
    const Font &operator[](int number);
    static bool joinsLetters(int number);
    static bool isIdeographic(int number);

    // Of every line, whatever faces its characters come from.
    static constexpr double Ascent = 1.069, Descent = 0.293, LineHeight = Ascent + Descent, CapHeight = 0.714;

private:
    std::vector<std::unique_ptr<Font>> faces;
    std::string tongue = "en";
    bool leftwards = false;
};

Fonts &fonts();
