#pragma once
#include <string>
#include <string_view>
#include <vector>

// The pieces between the marks, also empty ones: never fewer than one.
inline std::vector<std::string> split(std::string_view text, std::string_view mark)
{
    std::vector<std::string> pieces;
    for (std::size_t end; (end = text.find(mark)) != text.npos; text.remove_prefix(end + mark.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}
