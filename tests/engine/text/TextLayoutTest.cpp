/*
 * Lays out texts in several scripts and checks lines, cuts, order, widths and carets against
 * values worked out from other layouts, so few numbers depend on the fonts. Positions in the text
 * count characters, not bytes, which is why the helpers decode UTF-8 before they index. The
 * language set in fonts() gives the base direction, the side for alignment and the choice of face.
 * It is shared by the whole process, so a test that depends on it sets it before making its
 * layout.
 */
#include "engine/text/TextLayout.h"
#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"
#include <algorithm>
#include <fstream>
#include <gtest/gtest.h>
#include <random>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

namespace
{

const TextStyle plain{.size = 20, .bold = false};

// Takes the lines from shownText rather than the given text, since from and to refer to what is
// left after cutting.
std::vector<std::string> linesOf(const TextLayout &layout)
{
    const std::u32string text = decodeUtf8(layout.shownText());
    std::vector<std::string> result;
    for (const TextLayout::Line &line : layout.lines())
        result.push_back(encodeUtf8(text.substr(std::size_t(line.from), std::size_t(line.to - line.from))));
    return result;
}

// The characters as they stand on the screen, from left to right.
std::string seen(const TextLayout &layout)
{
    const std::u32string text = decodeUtf8(layout.shownText());
    std::vector<TextLayout::Glyph> glyphs = layout.glyphs();
    // A stable sort keeps glyphs with the same left edge, such as marks of no width, in the order
    // of the layout.
    std::ranges::stable_sort(glyphs, {}, &TextLayout::Glyph::left);
    std::u32string result;
    // The isolate marks U+2068 and U+2069 are left out, as they steer the direction but can't be
    // seen.
    for (const TextLayout::Glyph &glyph : glyphs)
        if (const char32_t c = text[std::size_t(glyph.character)]; c != 0x2068 && c != 0x2069)
            result += c;
    return encodeUtf8(result);
}

// Without a room nothing wraps, so this is the full width of the text. The tests use it to state a
// room in words instead of numbers.
double widthOf(std::string_view text, const TextStyle &style = plain)
{
    return TextLayout(text, style).size().width;
}

}

TEST(TextLayout, WrapsWhereTheLanguageAllows)
{
    struct Case {
        const char *name, *text, *widest;
        std::vector<std::string> lines;
    };
    // Each case names the widest text that still fits. Its width plus half a unit is the room, so
    // rounding can't push that text out.
    for (const Case &c : std::initializer_list<Case>{
             {"between words", "More wood is needed", "More wood", {"More wood ", "is needed"}},
             {"a word longer than the line", "Fortification", "Fortifica", {"Fortifica", "tion"}},
             {"where the writer wants it", "A\n\nB", "More wood", {"A", "", "B"}},
             {"between Chinese characters", "升級城堡到九級", "升級城堡", {"升級城堡", "到九級"}},
             {"never before a full stop", "升級城堡九。", "升級城堡九", {"升級城", "堡九。"}},
             {"and leaves no character alone", "升級城堡到九。", "升級城堡到", {"升級城堡", "到九。"}},
             {"nor one after a comma", "快來升級城堡，九。", "快來升級城堡，", {"快來升級城", "堡，九。"}},
             {"nor a short word",
              "Gives food when you open it.",
              "Gives food when you open",
              {"Gives food when you ", "open it."}},
             {"but leaves more above than below", "Rank 10 chest", "Rank 10", {"Rank 10 ", "chest"}},
             {"Arabic", "ترقية القلعة الآن", "ترقية القلعة", {"ترقية القلعة ", "الآن"}}}) {
        SCOPED_TRACE(c.name);
        const TextLayout layout(c.text, plain, {widthOf(c.widest) + 0.5});
        EXPECT_EQ(linesOf(layout), c.lines);
        // A line keeps its trailing blank, as in "More wood ", but the blank doesn't count toward
        // the width.
        EXPECT_LE(layout.size().width, widthOf(c.widest) + 0.51);
        // Each line is as high as a single one, also the empty line between two line breaks.
        EXPECT_NEAR(layout.size().height, TextLayout("A", plain).size().height * double(c.lines.size()),
                    0.01);
    }
}

TEST(TextLayout, CutsAtACharacterWithDots)
{
    struct Case {
        const char *name, *text, *widest;
        int lines;
        const char *shown;
    };
    // Here the room is the width of the named text and a number of lines. The dots bring a blank
    // of their own: "Castle of Kings" has room for "Castle o...", but "Castle o ..." is wider, so
    // the cut moves back to "Castle ..." and drops the blank that was there.
    for (const Case &c : std::initializer_list<Case>{
             {"fits", "Aldermere", "Aldermere", 1, "Aldermere"},
             {"inside a word", "Aldermere", "Alder ...", 1, "Alder ..."},
             {"no blank before the dots", "Castle of Kings", "Castle o...", 1, "Castle ..."},
             {"on the second line", "More wood is needed here", "More wood", 2, "More wood is neede ..."},
             {"an accent stays with its letter", "Are\u0301na", "Are ...", 1, "Are\u0301 ..."},
             {"before a new line", "One\nTwo", "One and more", 1, "One ..."},
             {"no room at all", "Aldermere", ".", 1, " ..."}}) {
        SCOPED_TRACE(c.name);
        const TextLayout layout(c.text, plain, {widthOf(c.widest) + 0.5, c.lines});
        EXPECT_EQ(layout.shownText(), c.shown);
        // A text counts as cut exactly when something other than the given text is shown.
        EXPECT_EQ(layout.wasCut(), std::string(c.text) != c.shown);
    }
}

TEST(TextLayout, MixesBothDirectionsInALine)
{
    struct Case {
        const char *language, *text, *seen;
    };
    // The expected texts are in the order seen from left to right, so Arabic words stand here with
    // their letters reversed while numbers keep theirs. The brackets in the Arabic line look wrong
    // because seen returns the characters, not the mirrored shapes that are drawn. In the last
    // case the override U+202E has been replaced by the invisible U+2060, so it can't turn the
    // text round.
    for (const Case &c : std::initializer_list<Case>{{"en", "Level 12 done", "Level 12 done"},
                                                     {"en", "by درب 25", "by 25 برد"},
                                                     {"ar", "Tom درب", "برد Tom"},
                                                     {"en", "Tom درب", "Tom برد"},
                                                     {"ar", "درب 25 Tom", "Tom 25 برد"},
                                                     {"ar", "70 / 100", "70 / 100"},
                                                     {"ar", "Tom: 5", "Tom: 5"},
                                                     {"en", "\u2068درب\u2069 (12, 25)", "برد (12, 25)"},
                                                     {"ar", "\u2068درب\u2069 (12, 25)", ")25 ,12( برد"},
                                                     {"ar", "درب \u2068Tom\u2069 25", "25 Tom برد"},
                                                     {"en", "\u202EnatluS", "\u2060natluS"}}) {
        SCOPED_TRACE(std::string(c.language) + " " + c.text);
        // The language and not the first letter decides the base direction: "Tom درب" begins at
        // the right in Arabic and at the left in English.
        fonts().setLanguage(c.language);
        EXPECT_EQ(seen(TextLayout(c.text, plain)), c.seen);
    }
}

TEST(TextLayout, AlignsLinesAtTheLanguagesSide)
{
    struct Case {
        const char *language;
        TextAlign align;
        double part; // of the free room that lies left of the line
    };
    for (const Case &c : std::initializer_list<Case>{{"en", TextAlign::Start, 0},
                                                     {"en", TextAlign::End, 1},
                                                     {"ar", TextAlign::Start, 1},
                                                     {"ar", TextAlign::End, 0},
                                                     {"ar", TextAlign::Left, 0},
                                                     {"ar", TextAlign::Center, 0.5}}) {
        fonts().setLanguage(c.language);
        // Zero for width and lines means no limit, so the layout is as wide as its longer first
        // line. The second line can move within the difference.
        const TextLayout layout("A long line\nshort", plain, {0, 0, c.align});
        const double free = layout.size().width - layout.lines()[1].width;
        // Start in Arabic has the whole free room on its left, which is part 1.
        EXPECT_NEAR(layout.lines()[1].left, free * c.part, 0.01) << c.language << int(c.align);
    }
}

TEST(TextLayout, NumbersNeverJumpInWidth)
{
    for (const bool bold : {false, true}) {
        const TextLayout layout("0123456789", {.bold = bold});
        // Each digit must advance as far as the first one, so a running counter keeps its width.
        for (const TextLayout::Glyph &glyph : layout.glyphs())
            EXPECT_NEAR(glyph.advance, layout.glyphs()[0].advance, 0.01);
    }
}

TEST(TextLayout, SpacesLettersButNotJoinedOnes)
{
    TextStyle wide = plain;
    wide.letterSpacing = 3;
    // The space is added behind each letter, also the last: 4 * 3 = 12.
    EXPECT_NEAR(widthOf("Gold", wide), widthOf("Gold") + 4 * 3, 0.01);
    // Arabic letters join, and space between them would tear the strokes apart.
    EXPECT_NEAR(widthOf("القلعة", wide), widthOf("القلعة"), 0.01);
}

TEST(TextLayout, TakesTheChineseFaceOfTheLanguage)
{
    const auto face = [](const char *language) {
        fonts().setLanguage(language);
        return TextLayout("直", plain).glyphs().at(0).font;
    };
    // One code point has different shapes in simplified and traditional Chinese, so the face must
    // follow the language. Any other language gets the simplified one.
    EXPECT_NE(face("zh_CN"), face("zh_TW"));
    EXPECT_EQ(face("zh_CN"), face("en"));
}

TEST(TextLayout, ShowsNamesInScriptsThatTheGameDoesNotSpeak)
{
    for (const char *name : {"สมชาย", "राजा।", "বাংলা", "דוד", "დავით", "Արմեն", "தமிழ்", "អង្គរ"})
        for (const bool bold : {false, true}) {
            const TextLayout layout(name, {.size = 20, .bold = bold});
            for (const TextLayout::Glyph &glyph : layout.glyphs())
                EXPECT_NE(glyph.number, 0) << name << " has an empty box";
        }
}

TEST(TextLayout, FindsTheCaretWhereItWasPut)
{
    for (const char *text :
         {"Level 12 done, my king", "ترقية القلعة الآن", "升級城堡到九級", "One\n\nTwo three"})
        for (const double width : {0.0, 80.0}) {
            const TextLayout layout(text, plain, {width});
            const int count = int(decodeUtf8(text).size());
            // There is one place more than there are characters, the one behind the last.
            for (int i = 0; i <= count; ++i) {
                const TextLayout::Caret caret = layout.caret(i);
                // Half the caret's height above its foot lies within its own line, so the way back
                // can't slip into a neighbouring line. This must also hold where the line was
                // wrapped.
                EXPECT_EQ(layout.caretAt(caret.foot + Vec2{0, caret.height / 2}), i) << text << width;
            }
        }
}

TEST(TextLayout, ShowsTheCaretWhereTheNextLetterComes)
{
    struct Case {
        const char *language, *before, *letter, *behind;
    };
    for (const Case &c : std::initializer_list<Case>{{"ar", "هجوم على ", "م", "Alsa (X:41)"},
                                                     {"ar", "المستوى ", "م", "25"},
                                                     {"ar", "مدينة Al", "s", "a"},
                                                     {"ar", "مدينة Als", "a", ""},
                                                     {"en", "The city of ", "A", "درب"},
                                                     {"en", "The city of در", "ب", ""}}) {
        fonts().setLanguage(c.language);
        const std::string before = c.before, behind = c.behind;
        const int place = int(decodeUtf8(before).size());
        // The same text before and after the letter was typed. The caret is taken from the first
        // and the letter's place from the second.
        const TextLayout was(before + behind, plain), is(before + c.letter + behind, plain);
        // The new letter is the character with the index of the caret, as it was put in right
        // there.
        const auto letter = *std::ranges::find(is.glyphs(), place, &TextLayout::Glyph::character);
        // From the side where the line begins, which stays where it is.
        const auto along = [](const TextLayout &line, double x) {
            // Typing widens the line, which moves the left edges in a line that runs leftwards.
            // Measured from the right edge there, the two layouts can be compared.
            return line.lines()[0].leftwards ? line.size().width - x : x;
        };
        const double from = along(is, letter.left), to = along(is, letter.left + letter.advance);
        const double caret = along(was, was.caret(place).foot.x);
        // The caret may stand at either edge of the new letter, as which one is right depends on
        // the letter's own direction.
        EXPECT_LT(std::min(std::abs(caret - from), std::abs(caret - to)), 5) << before << '|' << behind;
    }
}

// Most results are ignored: the test is that layouts and carets come back at all, whatever the
// text. Only the limit on lines is checked.
TEST(TextLayout, LaysOutWhateverItIsGiven)
{
    // Where the characters come from: all there are, and those that layouts stumble over.
    constexpr std::pair<char32_t, char32_t> sources[] = {
        {1, 0x10FFFF},      {U' ', U'~'},     {0x600, 0x6FF}, {0x4E00, 0x9FFF}, {0x1F1E6, 0x1F1FF},
        {0x1F3F0, 0x1F64F}, {0x2000, 0x206F}, {0x300, 0x36F}, {0xFDF0, 0xFFFF}, {U'\n', U'\n'},
        {0xE0000, 0xE007F}, {0xFE00, 0xFE0F}, {0xE00, 0xE7F}};
    // The fixed seed gives the same texts in each run, so a failure can be repeated.
    std::mt19937 dice(7);
    // The upper end is included: upTo(3) gives 0 to 3.
    const auto upTo = [&](int most) { return int(dice() % unsigned(most + 1)); };
    for (int round = 0; round < 2000; ++round) {
        std::u32string text;
        // Counting down to 0 makes 1 to 31 characters.
        for (int i = upTo(30); i >= 0; --i) {
            const auto [first, last] = sources[std::size_t(upTo(std::size(sources) - 1))];
            // The range of line breaks has equal ends, so the remainder by 1 is 0 and gives the
            // break itself. The widest range also holds surrogates, which aren't characters, so
            // encodeUtf8 meets these too.
            text += first + dice() % (last - first + 1);
        }
        // Odd rounds are Arabic. Of the even ones, those divisible by 4 are English and the others
        // Chinese.
        fonts().setLanguage(round % 2 ? "ar" : round % 4 ? "zh_CN" : "en");
        const TextRoom room{double(upTo(3) * 40), upTo(3)};
        const TextLayout layout(encodeUtf8(text), plain, room);
        EXPECT_TRUE(room.lines == 0 || int(layout.lines().size()) <= room.lines) << encodeUtf8(text);
        // The point may lie far outside the text.
        layout.caretAt({upTo(200) * 1.0, upTo(50) * 1.0});
        // The places run up to 35, past the end of even the longest text.
        for (int i = 0; i < 40; i += 7)
            layout.caret(i);
    }
}

TEST(TextLayout, KeepsItsHeightUnderTheTallestPileOfAccents)
{
    std::string pile = "a";
    for (int i = 0; i < 9; ++i)
        pile += "\u0301";
    const TextLayout layout(pile, plain);
    const auto highest = std::ranges::max(layout.glyphs(), {}, [](const auto &glyph) { return glyph.at.y; });
    // Nine accents may rise no higher than three, so a pile can't grow into the lines above.
    EXPECT_EQ(highest.at.y, TextLayout("a\u0301\u0301\u0301", plain).glyphs().back().at.y);
}

// The cases that Unicode publishes: as wide as its widest word, a text is only broken where it may be.
TEST(TextLayout, BreaksLinesAsUnicodeSays)
{
    std::ifstream cases("/usr/share/unicode/auxiliary/LineBreakTest.txt");
    if (!cases)
        GTEST_SKIP() << "unicode-data isn't installed";
    int all = 0, right = 0;
    for (std::string line; std::getline(cases, line);) {
        // What follows # explains the case and isn't part of it.
        std::istringstream words(line.substr(0, line.find('#')));
        std::u32string text;
        // The first line begins at 0 in any case.
        std::vector<int> allowed{0};
        double widest = 0;
        // In this format ÷ marks a place where a break is allowed, × one where it isn't, and the
        // rest are code points in hex. "× 0041 ÷ 4E00 ÷" gives two characters and the allowed
        // places 0, 1 and 2.
        for (std::string word; words >> word;)
            if (word == "÷") {
                const auto begin = std::size_t(allowed.back());
                // The piece since the last allowed place is measured. The widest one becomes the
                // room, so no piece has to be broken within for lack of space.
                widest = std::max(widest, widthOf(encodeUtf8(text.substr(begin))));
                allowed.push_back(int(text.size()));
            } else if (word != "×")
                text += char32_t(std::stoul(word, nullptr, 16));
        // Lines that hold just a comment leave no text. A line feed splits the text by itself, so
        // those cases are left out.
        if (text.empty() || text.find(U'\n') != text.npos)
            continue;
        const TextLayout layout(encodeUtf8(text), plain, {widest + 0.1});
        ++all;
        // A case is right if each of its lines begins at an allowed place. Breaks that were
        // allowed but not used don't count against it.
        right += std::ranges::all_of(layout.lines(), [&](const TextLayout::Line &each) {
            return std::ranges::find(allowed, each.from) != allowed.end();
        });
    }
    // Guards against passing with hardly any case read.
    EXPECT_GT(all, 7000);
    // More than 99 of 100 cases must be right, rounded down: of 7001 at least 6931.
    EXPECT_GT(right, all * 99 / 100) << "of " << all;
}
