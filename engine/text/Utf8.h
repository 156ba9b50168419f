#pragma once
#include <string>
#include <string_view>

// Bytes that are no character become U+FFFD, one for each.
std::u32string decodeUtf8(std::string_view);
std::string encodeUtf8(std::u32string_view);

// A blank at which a line may end.
inline bool isBlank(char32_t c)
{
    return c == ' ' || c == 0x3000 || c == 0x200B;
}
