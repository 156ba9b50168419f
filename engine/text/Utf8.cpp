#include "engine/text/Utf8.h"
#include <unicode/uchar.h>

namespace
{

bool hasShape(char32_t c)
{
    constexpr std::u32string_view empty = U"\u2028\u2029\u2800\uFFFC\uFFFD"; // or drawn as "nothing here"
    return u_isprint(UChar32(c)) && !u_hasBinaryProperty(UChar32(c), UCHAR_DEFAULT_IGNORABLE_CODE_POINT) &&
           empty.find(c) == empty.npos;
}

}

std::u32string decodeUtf8(std::string_view bytes)
{
    constexpr char32_t broken = 0xFFFD;
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    std::u32string result;
    result.reserve(bytes.size());
    for (std::size_t i = 0; i < bytes.size();) {
        const auto lead = static_cast<unsigned char>(bytes[i]);
        const std::size_t length = lead < 0x80   ? 1
                                   : lead < 0xC2 ? 0
                                   : lead < 0xE0 ? 2
                                   : lead < 0xF0 ? 3
                                   : lead < 0xF5 ? 4
                                                 : 0;
        char32_t c = length == 1 ? lead : lead & (0x7Fu >> length);
        bool good = length > 0 && i + length <= bytes.size();
        for (std::size_t k = 1; good && k < length; ++k) {
            const auto next = static_cast<unsigned char>(bytes[i + k]);
            good = (next & 0xC0) == 0x80;
            c = c << 6 | (next & 0x3F);
        }
        good = good && c >= least[length] && c < 0x110000 && (c < 0xD800 || c > 0xDFFF);
        result += good ? c : broken;
        i += good ? length : 1;
    }
    return result;
}

std::string encodeUtf8(std::u32string_view text)
{
    std::string result;
    result.reserve(text.size());
    for (const char32_t c : text) {
        if (c < 0x80) {
            result += char(c);
            continue;
        }
        const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
        constexpr unsigned char marks[] = {0, 0xC0, 0xE0, 0xF0};
        result += char(marks[more] | c >> 6 * more);
        for (int k = more - 1; k >= 0; --k)
            result += char(0x80 | (c >> 6 * k & 0x3F));
    }
    return result;
}

static bool isJoiner(char32_t c)
{
    return c == 0x200C || c == 0x200D;
}

std::u32string withoutJoiners(std::string_view utf8)
{
    std::u32string letters = decodeUtf8(utf8);
    std::erase_if(letters, isJoiner);
    return letters;
}

std::u32string writable(std::u32string_view text, char32_t before)
{
    std::u32string result;
    for (char32_t c : text) {
        if (c == '\t' || u_charType(UChar32(c)) == U_SPACE_SEPARATOR)
            c = ' ';
        if (isJoiner(c) ? u_isalpha(UChar32(before)) : c == '\n' || hasShape(c))
            result += before = c;
    }
    return result;
}

std::string writable(std::string_view utf8)
{
    return encodeUtf8(writable(decodeUtf8(utf8)));
}
