#pragma once
#include <string>
#include <string_view>

// Bytes that are no character become U+FFFD, one for each.
std::u32string decodeUtf8(std::string_view);
std::string encodeUtf8(std::u32string_view);

// Of a text that others will read: no sign without a shape, and every kind of blank as one. Joiners stay
// where they follow a letter, so it counts what stands before the text.
std::u32string writable(std::u32string_view, char32_t before = 0);
std::string writable(std::string_view utf8);
// Joiners are seen by the letters beside them only, so no search and no count minds them.
std::u32string withoutJoiners(std::string_view utf8);

// A blank at which a line may end.
inline bool isBlank(char32_t c)
{
    return c == ' ' || c == 0x3000 || c == 0x200B;
}
