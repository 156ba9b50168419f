#pragma once
#include <optional>
#include <string>
#include <string_view>

// The emoticons. They count from 1, and travel as lines such as "#7".
struct ExpressionDefine {
    static constexpr int Count = 48;

    static std::string line(int emoticon) { return "#" + std::to_string(emoticon); }
    // Nothing for a line of words.
    static std::optional<int> find(std::string_view content);
    static std::string picture(int emoticon);
};
