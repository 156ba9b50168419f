/*
 * Measures, cuts and filters UTF-8 on its bytes, without decoding it. Counting, cutting, measuring
 * and leaving out emoji step by the length that a character's lead byte tells, while the search
 * for emoji, the trimming and the choice of letters look at bytes one by one. The bytes behind a
 * lead byte aren't checked, so a character cut off at the end must be bounded by the text's size.
 */
#include "game/core/text/TextRules.h"
#include "engine/phone/Phone.h"
#include <algorithm>
#include <cctype>

namespace
{
std::size_t bytesOf(char lead)
{
    const auto byte = static_cast<unsigned char>(lead);
    // A stray continuation byte counts as one byte, so a walk always moves on.
    return byte >= 240 ? 4 : byte >= 224 ? 3 : byte >= 192 ? 2 : 1;
}

// The first characters of a text, in bytes.
std::size_t bytesOf(std::string_view text, std::size_t characters)
{
    std::size_t at = 0;
    while (characters-- > 0 && at < text.size())
        at += bytesOf(text[at]);
    // A character cut off at the end would carry the position past the text.
    return std::min(at, text.size());
}

bool isBlank(char c)
{
    return std::isspace(static_cast<unsigned char>(c));
}
}

std::size_t utf8len(std::string_view text)
{
    std::size_t count = 0;
    for (std::size_t at = 0; at < text.size(); at += bytesOf(text[at]))
        ++count;
    return count;
}

std::string utf8sub(std::string_view text, std::size_t first, std::size_t count)
{
    // A first of 0 is treated as 1. For "añb" and 3, two characters or 3 bytes are removed. Beyond
    // the end nothing is left, and the result is empty.
    text.remove_prefix(bytesOf(text, std::max<std::size_t>(first, 1) - 1));
    return std::string(text.substr(0, bytesOf(text, count)));
}

std::size_t getStringByByteNum(std::string_view text)
{
    std::size_t width = 0;
    for (std::size_t at = 0; at < text.size();) {
        // Bytes from 248 on begin no UTF-8 character and take the room of one letter.
        const std::size_t bytes = static_cast<unsigned char>(text[at]) >= 248 ? 1 : bytesOf(text[at]);
        width += bytes > 1 ? 2 : 1;
        at += bytes;
    }
    return width;
}

bool haveEmoji(std::string_view text)
{
    for (std::size_t i = 0; i + 2 < text.size(); ++i) {
        const auto byte = [&](std::size_t at) { return static_cast<unsigned char>(text[at]); };
        // Lead byte 226 covers U+2000 to U+2FFF. With 128 behind it come the dashes, curly quotes
        // and the ellipsis of ordinary writing, which therefore pass.
        if ((byte(i) >= 240 || byte(i) == 226) && byte(i + 1) != 128 && byte(i + 2) != 134)
            return true;
    }
    return false;
}

std::string filterEmoji(std::string text)
{
    if (!phone().isAndroid())
        return text;
    std::string kept;
    for (std::size_t at = 0, bytes; at < text.size(); at += bytes) {
        bytes = std::min(bytesOf(text[at]), text.size() - at);
        const std::string_view character = std::string_view(text).substr(at, bytes);
        // Strings compare by unsigned bytes, which in UTF-8 is the order of the code points, so
        // two comparisons bound the range.
        const bool sign = character >= "\u2600" && character <= "\u27BF"; // weather, hearts, arrows
        // U+FE0F asks for the emoji form of the sign before it and has to go along with that sign.
        if (bytes < 4 && !sign && character != "\uFE0F")
            kept += character;
    }
    return kept;
}

std::optional<std::string> trimStr(std::string_view text)
{
    if (text.empty() || isBlank(text.front()))
        return {};
    // The first character is known to be no blank, so the loop stops there at the latest and the
    // text never becomes empty.
    while (isBlank(text.back()))
        text.remove_suffix(1);
    return std::string(text);
}

std::string lettersAndDigits(std::string text)
{
    // Bytes above 127 are ruled out first, since isalnum() may accept them in some locales.
    std::erase_if(text, [](unsigned char letter) { return letter > 127 || !std::isalnum(letter); });
    return text;
}
