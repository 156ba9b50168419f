#pragma once
#include <functional>
#include <string>

class TextField;

// What a text that others will read may be like, beside that it holds no emoji.
struct TypingRules {
    std::size_t letters = 0; // at most; a full field takes no more
    std::size_t width = 0;   // at most, with two for a foreign letter; what is longer isn't taken
    bool masked = true;      // forbidden words are hidden
    std::string (*tidy)(std::string) = nullptr; // what else is put right
};

// Holds the player to the rules while he types. The callbacks hear of each change, and of the end.
void guardTyping(TextField &, TypingRules, std::function<void()> changed = nullptr,
                 std::function<void()> ended = nullptr);
// For texts in which a percent sign has a meaning.
std::string withoutPercent(std::string);
