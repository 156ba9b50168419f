#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// What the screens ask about the texts that players write. Texts are UTF-8.

std::size_t utf8len(std::string_view text);
// So many characters from the first one on, which counts as 1.
std::string utf8sub(std::string_view text, std::size_t first, std::size_t count);
// The room that a text takes: a letter 1, an Arabic or Chinese character 2.
std::size_t getStringByByteNum(std::string_view text);
// True for emoji and for most other signs that are no letters.
bool haveEmoji(std::string_view text);
// Names and texts of others as they are shown: Android's fonts lack emoji, so there they are left out.
std::string filterEmoji(std::string text);
// The text without the blanks at its end; nothing if it begins with one or is empty.
std::optional<std::string> trimStr(std::string_view text);
// Only the Latin letters and digits of a text, as codes have them.
std::string lettersAndDigits(std::string text);
