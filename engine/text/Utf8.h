#pragma once
#include <string>
#include <string_view>

// Bytes that are no character become U+FFFD, one for each.
std::u32string decodeUtf8(std::string_view);
std::string encodeUtf8(std::u32string_view);
