/*
 * Converts text between UTF-8 and UTF-32 and filters out what has no visible form, by ICU's
 * character data. The filters work on whole code points, so UTF-8 is decoded for them first.
 * Broken bytes become U+FFFD there, which writable() then drops.
 */
#include "engine/text/Utf8.h"
#include <unicode/uchar.h>
#include <unicode/utf8.h>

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
    std::u32string result;
    result.reserve(bytes.size());
    for (std::size_t i = 0; i < bytes.size();) {
        // ICU may pass several broken bytes at once. Going back to this place gives each its own
        // sign: E2 82 before an "a" becomes two signs and the "a".
        const std::size_t next = i + 1;
        UChar32 c;
        U8_NEXT(bytes, i, bytes.size(), c);
        if (c < 0)
            i = next; // one sign for each byte
        result += c < 0 ? broken : char32_t(c);
    }
    return result;
}

std::string encodeUtf8(std::u32string_view text)
{
    std::string result;
    result.reserve(text.size());
    for (const char32_t c : text) {
        char bytes[U8_MAX_LENGTH];
        int length = 0;
        // Writes one to four bytes and does not check c, which must be a valid code point.
        U8_APPEND_UNSAFE(bytes, length, c);
        result.append(bytes, std::size_t(length));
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
        // Comes before the test for a shape, which a tab would fail.
        if (c == '\t' || u_charType(UChar32(c)) == U_SPACE_SEPARATOR)
            c = ' ';
        // Here before is the last character kept, not the last one read. A joiner is no letter, so
        // a second one in a row is dropped.
        if (isJoiner(c) ? u_isalpha(UChar32(before)) : c == '\n' || hasShape(c))
            result += before = c;
    }
    return result;
}

std::string writable(std::string_view utf8)
{
    return encodeUtf8(writable(decodeUtf8(utf8)));
}
