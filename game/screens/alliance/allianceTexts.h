#pragma once
#include <optional>
#include <string>

// "(LIO)Lionheart"
std::string nameWithSign(const std::string &sign, const std::string &name);
// "Power: 1.8m"
std::string factLine(std::string_view key, const std::string &value);
// "12/80"
std::string headCountText(int headCount);
// "Language: ENGLISH"; empty for one that the game doesn't know.
std::string languageLine(std::optional<int> language);
