#include "game/core/text/TextValue.h"

#include <charconv>
#include <cstdio>
#include <stdexcept>
#include <unicode/uchar.h>

#include "engine/base/Log.h"
#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"

namespace
{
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
        if (c == '"' || c == '\\' || c == '\n')
            result += '\\';
        result += c;
    }
    return result + '"';
}

std::string_view trimmed(std::string_view text)
{
    while (!text.empty() && text.front() == ' ')
        text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ')
        text.remove_suffix(1);
    return text;
}

// A name in another writing turns what stands beside it, unless it stands between these marks. Values may hold
// texts that were filled before; a mark too many, as a player may have written it, doesn't end them.
std::string isolated(std::string value)
{
    constexpr char32_t open = 0x2068, close = 0x2069;
    const std::u32string text = decodeUtf8(value);
    const auto isLeftwards = [](char32_t c) {
        const UCharDirection side = u_charDirection(UChar32(c));
        return side == U_RIGHT_TO_LEFT || side == U_RIGHT_TO_LEFT_ARABIC;
    };
    if (!fonts().rightToLeft() && std::ranges::none_of(text, isLeftwards))
        return value;
    std::u32string result{open};
    std::size_t depth = 1;
    for (const char32_t c : text) {
        if (c == close && depth == 1)
            continue;
        depth += c == open ? 1 : c == close ? -1 : 0;
        result += c;
    }
    return encodeUtf8(result.append(depth, close));
}

// Walks over a text once, so that what was filled in is never looked at again.
class Filler
{
public:
    Filler(std::string_view text, const TextSlots &slots, std::string_view key)
        : text(text), slots(slots), key(key)
    {
    }

    std::string run()
    {
        while (true) {
            std::size_t percent = text.find('%', at);
            result += text.substr(at, percent - at);
            if (percent == std::string_view::npos)
                return std::move(result);
            at = percent + 1;
            slot();
        }
    }

private:
    void slot()
    {
        switch (at < text.size() ? text[at] : '\0') {
        case '%':
            ++at;
            result += '%';
            return;
        case '{':
            return appendNamed(named(upTo('}')), 's');
        case '<': {
            const TextValue &value = named(upTo('>'));
            if (at + 1 >= text.size() || text[at] != '.')
                fail("a slot lacks its conversion");
            at += 2;
            return appendNamed(value, text[at - 1]);
        }
        default:
            return positional();
        }
    }

    void positional()
    {
        std::size_t end = text.find_first_not_of("-+ #0123456789.", at);
        if (end == std::string_view::npos)
            fail("a percent sign begins no slot");
        std::string_view flags = text.substr(at, end - at);
        at = end + 1;
        while (next < slots.size() && !slots[next].name.empty())
            ++next;
        if (next == slots.size())
            fail("a value is missing");
        result += words(slots[next++].value, flags, text[end]);
    }

    std::string words(const TextValue &value, std::string_view flags, char conversion) const
    {
        std::string result = value.formatted(flags, conversion);
        return !key.empty() && value.isText() && conversion == 's' ? isolated(std::move(result)) : result;
    }

    std::string_view upTo(char close)
    {
        std::size_t end = text.find(close, at);
        if (end == std::string_view::npos)
            fail("a slot isn't closed");
        std::string_view name = trimmed(text.substr(at + 1, end - at - 1));
        at = end + 1;
        return name;
    }

    const TextValue &named(std::string_view name) const
    {
        static const TextValue none;
        for (const TextSlot &slot : slots)
            if (slot.name == name && !slot.value.absent())
                return slot.value;
        if (!key.empty())
            logError("the text \"" + std::string(key) + "\" has no value for its slot " + std::string(name));
        return none;
    }

    // Callers write a percent sign in such a value twice.
    void appendNamed(const TextValue &value, char conversion)
    {
        const std::string shown = words(value, {}, conversion);
        for (std::size_t i = 0; i < shown.size(); ++i) {
            result += shown[i];
            if (shown.compare(i, 2, "%%") == 0)
                ++i;
        }
    }

    [[noreturn]] void fail(const char *what) const
    {
        throw std::invalid_argument(std::string(what) + " in the text \"" + std::string(text) + "\"");
    }

    std::string_view text;
    const TextSlots &slots;
    const std::string_view key;
    std::size_t at = 0, next = 0;
    std::string result;
};
}

std::string TextValue::text() const
{
    if (auto *text = std::get_if<std::string>(&value))
        return *text;
    if (auto *number = std::get_if<long long>(&value))
        return std::to_string(*number);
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
    if (auto *text = std::get_if<std::string>(&value)) {
        double number = 0;
        auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), number);
        if (error == std::errc() && end == text->data() + text->size())
            return number;
    }
    throw std::invalid_argument("a text asks for a number and got " + text());
}

long long TextValue::whole() const
{
    if (auto *number = std::get_if<long long>(&value))
        return *number;
    double number = this->number();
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

std::string fillText(std::string_view text, const TextSlots &slots)
{
    return fillText(text, slots, {});
}

std::string fillText(std::string_view text, const TextSlots &slots, std::string_view key)
{
    return Filler(text, slots, key).run();
}
