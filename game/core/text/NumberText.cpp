/*
 * Writes numbers for display: a value is scaled to thousands, millions, billions or percent,
 * turned into text and given its letter or sign. The digits come from TextValue, while the commas
 * of whole numbers are inserted here. TextValue in turn calls convertkDecimalStyle() for its own
 * comma format, so the two depend on each other.
 */
#include "game/core/text/NumberText.h"
#include "game/core/text/TextValue.h"
#include <algorithm>
#include <cmath>

namespace
{
std::size_t decimalsOf(const std::string &number)
{
    std::size_t point = number.find('.');
    return point == std::string::npos ? 0 : number.size() - point - 1;
}

std::string withDecimals(double number, int decimals)
{
    // The clamp keeps the precision valid: a negative count would put a minus sign behind the
    // point.
    return TextValue(number).formatted("." + std::to_string(std::clamp(decimals, 0, 20)), 'f');
}

// As it is, unless that takes too many decimals.
std::string shortened(double number, std::size_t longest, int decimals)
{
    // With a longest of 1 and 2 decimals, 1.5 stays "1.5", while 1.234567 has six decimals and
    // becomes "1.23".
    std::string text = TextValue(number).text();
    return decimalsOf(text) > longest ? withDecimals(number, decimals) : text;
}

std::string thousandsAbove(double limit, double number)
{
    // The limit itself still has commas: with 9999, 9999 is "9,999" and 10000 is "10k". Negative
    // numbers never pass it and are written in full.
    if (number > limit)
        return withDecimals(std::floor(number / 1000 + 0.5), 0) + "k";
    return convertkDecimalStyle(std::llround(number));
}
}

std::string convertkDecimalStyle(std::int64_t number)
{
    std::string text = std::to_string(number);
    const std::size_t first = number < 0 ? 1 : 0;
    // Goes from right to left, so that the positions still to come stay valid: "1234567" gets a
    // comma at 4, then at 1. Without the minus sign left out by first, -123456 would become
    // "-,123,456".
    for (std::size_t at = text.size(); at > first + 3;)
        text.insert(at -= 3, ",");
    return text;
}

std::string convertThousandToK(double number)
{
    return thousandsAbove(9999, number);
}

std::string convertSousandToK(double number)
{
    return thousandsAbove(99999, number);
}

std::string convertThousandToKM(double number)
{
    return thousandsAbove(999999, number);
}

std::string convertNumberWithUnit(double number)
{
    const double size = std::abs(number);
    if (size < 1000)
        return TextValue(number).text();
    if (size >= 1e9)
        return shortened(number / 1e9, 1, 2) + "b";
    if (size >= 1e6)
        return shortened(number / 1e6, 1, 2) + "m";
    // Up to five characters are written in full, so 99999 is "99,999"; 1234.5 has six and becomes
    // "1.2k". Negative numbers go to thousands whatever their length.
    if (number < 0 || TextValue(number).text().size() > 5)
        return shortened(number / 1e3, 1, 1) + "k";
    return convertkDecimalStyle(std::llround(number));
}

std::string convertPercent(double fraction, std::optional<int> decimals)
{
    const double percent = fraction * 100;
    return (decimals ? withDecimals(percent, *decimals) : shortened(percent, 2, 2)) + "%";
}

double roundTo(double value, int decimals)
{
    const double scale = std::pow(10, decimals);
    // Adding a half before floor() takes -2.5 to -2, where std::round() would give -3.
    return std::floor(value * scale + 0.5) / scale;
}

std::int64_t getPosDistance(Vec2 from, Vec2 to)
{
    // The fraction is cut off, not rounded: one tile diagonally is 1.41 and reads as 1.
    return static_cast<std::int64_t>((to - from).length());
}
