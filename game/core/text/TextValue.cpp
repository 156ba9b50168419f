/*
 * Writes a value of any kind as text, mostly through snprintf(). text() has a fixed form for each
 * kind, while number() and whole() convert or throw. formatted() pairs each conversion letter with
 * the C type it expects and lets print() build the format. That pairing keeps snprintf() defined,
 * so a new letter needs the right type and length prefix.
 */
#include "game/core/text/TextValue.h"
#include "engine/base/readNumber.h"
#include "game/core/text/NumberText.h"
#include <cstdio>
#include <stdexcept>

namespace
{
// The first snprintf() only measures. The second gets one more than the size, because its closing
// zero lands on the terminator that the string has anyway.
template <class Number>
std::string print(std::string_view flags, const char *length, char conversion, Number number)
{
    std::string format = "%" + std::string(flags) + length + conversion;
    int size = std::snprintf(nullptr, 0, format.c_str(), number);
    std::string result(size, '\0');
    std::snprintf(result.data(), size + 1, format.c_str(), number);
    return result;
}

std::string quoted(const std::string &text)
{
    std::string result = "\"";
    for (char c : text) {
        // A newline stays a real newline behind its backslash and doesn't become the letter n.
        if (c == '"' || c == '\\' || c == '\n')
            result += '\\';
        result += c;
    }
    return result + '"';
}
}

std::string TextValue::text() const
{
    if (auto *text = std::get_if<std::string>(&value))
        return *text;
    if (auto *number = std::get_if<long long>(&value))
        return std::to_string(*number);
    // Fourteen significant digits hide the rounding of binary fractions: 0.1 + 0.2 is "0.3", and a
    // double of 5 is "5". From 1e14 on the exponent appears.
    if (auto *number = std::get_if<double>(&value))
        return print(".14", "", 'g', *number);
    if (auto *yes = std::get_if<bool>(&value))
        return *yes ? "true" : "false";
    return "nil";
}

double TextValue::number() const
{
    if (auto *number = std::get_if<long long>(&value))
        return static_cast<double>(*number);
    if (auto *number = std::get_if<double>(&value))
        return *number;
    // Text counts if readNumber() accepts it. A bool isn't taken for 0 or 1 but throws, as an
    // absent value does.
    double number = 0;
    if (auto *text = std::get_if<std::string>(&value); text && readNumber(*text, number))
        return number;
    throw std::invalid_argument("a text asks for a number and got " + text());
}

long long TextValue::whole() const
{
    if (auto *number = std::get_if<long long>(&value))
        return *number;
    double number = this->number();
    // Negated so that NaN fails as well. The largest long long is about 9.22e18, and casting a
    // double beyond it would be undefined. Within the bound the fraction is cut: 2.9 gives 2.
    if (!(std::abs(number) < 9e18))
        throw std::invalid_argument("a text asks for a whole number and got " + text());
    return static_cast<long long>(number);
}

std::string TextValue::formatted(std::string_view flags, char conversion) const
{
    if (flags.size() > 10)
        throw std::invalid_argument("a text asks for the format " + std::string(flags));
    switch (conversion) {
    case 's':
        if (flags == "'") { // with the comma of its thousands, if it is a whole number
            // Only a value held as long long gets commas. The double 1200 and the text "1200" both
            // stay "1200", which is why an ID is given as text.
            const auto *number = std::get_if<long long>(&value);
            return number ? convertkDecimalStyle(*number) : text();
        }
        return print(flags, "", 's', text().c_str());
    case 'q':
        return quoted(text());
    case 'c':
        return print(flags, "", 'c', static_cast<int>(whole()));
    case 'd':
    case 'i':
    case 'o':
    case 'u':
    case 'x':
    case 'X':
        // whole() returns long long, so these letters need the prefix "ll".
        return print(flags, "ll", conversion, whole());
    case 'e':
    case 'E':
    case 'f':
    case 'g':
    case 'G':
        return print(flags, "", conversion, number());
    default:
        throw std::invalid_argument(std::string("a text asks for the unknown conversion ") + conversion);
    }
}
