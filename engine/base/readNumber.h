#pragma once
#include <charconv>
#include <string_view>

// False, and the number as it was, for a text that is no number or has more in it.
template <class Number>
bool readNumber(std::string_view text, Number &number)
{
    Number read;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
    if (error != std::errc() || end != text.data() + text.size())
        return false;
    number = read;
    return true;
}
