/*
 * Finds the font files, opens each face when it is first asked for, and chooses one for each
 * character. A face's number is its family times two, plus one for bold; choose() returns such
 * numbers and operator[] turns them into fonts, which stay open as long as Fonts lives. FreeType
 * draws the glyphs of a Font and HarfBuzz shapes its text, both from the same file and the same
 * face in it, since they have to agree on glyph numbers.
 */
#include "engine/text/Fonts.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include <cmath>
#include <filesystem>
#include <ft2build.h>
#include <hb-ot.h>
#include <system_error>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <unicode/uscript.h>

namespace
{

// Behind those of the game's own languages, one for each script of Unicode: players write in all of them.
enum Family { Latin, Arabic, Simplified, Traditional, Symbols, Signs, Math, Scripts };
// ICU's script codes follow the seven families above. Devanagari, for one, has code 10, so its
// family is 17 and its faces are 34 and 35.
constexpr int Families = Scripts + int(USCRIPT_CODE_LIMIT);

struct Source {
    const char *family, *regular, *bold;
};
// Indexed by Family, so the order has to be the same. Where both names are equal, bold text gets
// the regular face. The two Chinese families share their files and are told apart by family name.
constexpr Source sources[Scripts] = {
    {"Noto Sans", "NotoSans-Regular.ttf", "NotoSans-Bold.ttf"},
    {"Noto Sans Arabic", "NotoSansArabic-Regular.ttf", "NotoSansArabic-Bold.ttf"},
    {"Noto Sans CJK SC", "NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc"},
    {"Noto Sans CJK TC", "NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc"},
    {"Noto Sans Symbols2", "NotoSansSymbols2-Regular.ttf", "NotoSansSymbols2-Regular.ttf"},
    {"Noto Sans Symbols", "NotoSansSymbols-Regular.ttf", "NotoSansSymbols-Bold.ttf"},
    {"Noto Sans Math", "NotoSansMath-Regular.ttf", "NotoSansMath-Regular.ttf"}, // also fancy letters
};
constexpr const char *systemFolders[] = {
    "/usr/share/fonts/truetype/noto/",
    "/usr/share/fonts/opentype/noto/",
    "/usr/share/fonts/noto/",
    "/usr/share/fonts/noto-cjk/",
    "/system/fonts/",
};

// The first of these files that is installed.
std::string locate(const std::vector<std::string> &names)
{
    for (const std::string &file : names) {
        // The game's own file goes before the system's, but only for the same name: an earlier
        // name found in a system folder wins over a later one of the game's.
        if (const auto own = files().find(file))
            return *own;
        for (const char *folder : systemFolders) {
            // With it exists() reports an error as "not there" instead of throwing.
            std::error_code none;
            if (const std::string path = folder + file; std::filesystem::exists(path, none))
                return path;
        }
    }
    return {};
}

std::string fileOf(int family, bool bold)
{
    if (family < Scripts) {
        const char *file = bold ? sources[family].bold : sources[family].regular;
        const std::string path = locate({file});
        if (path.empty())
            logOnce(std::string("the font ") + file + " is missing");
        return path;
    }
    // ICU writes "Old_Italic" where the font files have "OldItalic".
    std::string script = uscript_getName(UScriptCode(family - Scripts));
    std::erase(script, '_');
    const std::string sans = "NotoSans" + script, serif = "NotoSerif" + script;
    const char *weight = bold ? "-Bold.ttf" : "-Regular.ttf";
    // For bold text a regular sans comes before a bold serif. Nothing is logged if all are
    // missing; the empty path makes a Font without a face, and choose() goes on to the next.
    return locate({sans + weight, sans + "-Regular.ttf", serif + weight});
}

FT_Library freetype()
{
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// Characters that every face can show as its own, so that a text doesn't change faces at them.
bool isNeutral(char32_t c)
{
    // Blanks, combining marks, direction marks, joiners, variation selectors, the byte order mark
    // and the placeholder for objects.
    return c == ' ' || (c >= 0x300 && c < 0x370) || (c >= 0x2000 && c < 0x2010) ||
           (c >= 0x2028 && c < 0x2030) || (c >= 0x2060 && c < 0x2070) || (c >= 0xFE00 && c < 0xFE10) ||
           c == 0xA0 || c == 0xFEFF || c == 0xFFFC;
}

}

Font::Font(const std::string &path, std::string_view family)
{
    if (path.empty())
        return;
    // A collection holds several families.
    for (long index = 0, count = 1; index < count; ++index) {
        // The first face is kept until one of the right name replaces it, so a file without that
        // name still gives a usable font. Only after opening the first is it known how many there
        // are.
        FT_Face next = nullptr;
        if (FT_New_Face(freetype(), path.c_str(), index, &next) != 0)
            break;
        count = next->num_faces;
        if (index > 0 && family != next->family_name) {
            FT_Done_Face(next);
            continue;
        }
        if (face)
            FT_Done_Face(face);
        face = next;
        if (family == next->family_name)
            break;
    }
    if (!face) {
        logError("the font " + path + " can't be read");
        return;
    }
    perEm = face->units_per_EM;
    hinted = family == sources[Latin].family;
    hb_blob_t *blob = hb_blob_create_from_file(path.c_str());
    // The index has to be that of the face chosen above, or the shaper would number the glyphs of
    // another family.
    hb_face_t *shaped = hb_face_create(blob, unsigned(face->face_index));
    shaping = hb_font_create(shaped);
    hb_ot_font_set_funcs(shaping);
    // HarfBuzz counts references: the font holds the face, and the face holds the file's data, so
    // both can be let go here.
    hb_face_destroy(shaped);
    hb_blob_destroy(blob);
}

Font::~Font()
{
    hb_font_destroy(shaping);
    if (face)
        FT_Done_Face(face);
}

bool Font::has(char32_t c) const
{
    // FreeType answers 0 for a character the face lacks.
    return face && FT_Get_Char_Index(face, c) != 0;
}

Font::Image Font::image(std::uint32_t number, double pixels, double outline, double shift) const
{
    Image result;
    if (!face)
        return result;
    // FreeType counts in 64ths, and at 72 dots per inch a point is a pixel: 20 pixels are 1280.
    // The face has one size at a time, so it is set for every glyph.
    FT_Set_Char_Size(face, 0, FT_F26Dot6(std::lround(pixels * 64)), 72, 72);
    FT_Glyph glyph = nullptr;
    // Embedded bitmaps are refused because the stroker below needs an outline.
    if (FT_Load_Glyph(face, number,
                      FT_LOAD_NO_BITMAP | (hinted ? FT_LOAD_TARGET_LIGHT : FT_LOAD_NO_HINTING)) != 0 ||
        FT_Get_Glyph(face->glyph, &glyph) != 0)
        return result;
    if (outline > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(freetype(), &stroker);
        FT_Stroker_Set(stroker, FT_Fixed(std::lround(outline * 64)), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        // Keeps only the outer border, which is filled when drawn. The new glyph takes the place
        // of the old one, which is released.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    FT_Vector origin{FT_Pos(std::lround(shift * 64)), 0};
    // On success the bitmap replaces the glyph, so the one release at the end fits both cases.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
        const auto *drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap &bits = drawn->bitmap;
        result = {drawn->left, drawn->top, int(bits.width), int(bits.rows), {}};
        result.coverage.reserve(std::size_t(bits.width) * bits.rows);
        for (unsigned row = 0; row < bits.rows; ++row) {
            // Rows lie a pitch apart, which can be more than the width; only the pixels themselves
            // are copied.
            const unsigned char *line = bits.buffer + std::ptrdiff_t(row) * bits.pitch;
            result.coverage.insert(result.coverage.end(), line, line + bits.width);
        }
    }
    FT_Done_Glyph(glyph);
    return result;
}

// Room for regular and bold of each family, with nothing opened yet.
Fonts::Fonts() : faces(Families * 2) {}

Fonts::~Fonts() = default;

Fonts &fonts()
{
    static Fonts instance;
    return instance;
}

void Fonts::setLanguage(std::string_view name)
{
    tongue = name;
    leftwards = name.starts_with("ar");
}

const Font &Fonts::operator[](int number)
{
    auto &face = faces[std::size_t(number)];
    if (!face) {
        const int family = number / 2;
        // A font that couldn't be read fills its place as well, so its file isn't looked for
        // again. The vector keeps its size, so references to fonts stay valid.
        face = std::make_unique<Font>(fileOf(family, number % 2),
                                      family < Scripts ? sources[family].family : "");
    }
    return *face;
}

bool Fonts::joinsLetters(int number)
{
    return number / 2 == Arabic || number / 2 >= Scripts; // as those of India do
}

bool Fonts::isIdeographic(int number)
{
    return number / 2 == Simplified || number / 2 == Traditional;
}

int Fonts::choose(char32_t c, bool bold, int previous)
{
    // The face before is kept only if its weight fits: a bold blank after regular text goes to
    // bold Latin.
    if (isNeutral(c))
        return previous >= 0 && previous % 2 == int(bold) ? previous : Latin * 2 + bold;
    const bool chinese = tongue.starts_with("zh");
    const bool traditional = tongue.starts_with("zh_TW") || tongue.starts_with("zh_HK");
    // Both faces share many characters but draw them differently, so the language's own is asked
    // first and the other only fills gaps.
    const Family own = traditional ? Traditional : Simplified, other = traditional ? Simplified : Traditional;
    // Quotation marks, dashes and dots are as wide as the characters beside them.
    if (chinese &&
        std::u32string_view(U"\u2014\u2018\u2019\u201C\u201D\u2026").find(c) != std::u32string_view::npos)
        return own * 2 + bold;
    UErrorCode error = U_ZERO_ERROR;
    // For a number beyond Unicode ICU answers -1, which makes this Math, still a valid family.
    const int script = Scripts + int(uscript_getScript(UChar32(c), &error));
    // Stops that several scripts share look as the letters before them.
    const int before = previous / 2 >= Scripts ? previous / 2 : script;
    // The Chinese faces take longest to open.
    for (const int family :
         std::initializer_list<int>{Latin, Arabic, script, before, own, other, Symbols, Signs, Math})
        if ((*this)[family * 2 + bold].has(c))
            return family * 2 + bold;
    // No face has it. Latin is returned so that callers get a valid number in any case.
    return Latin * 2 + bold;
}
