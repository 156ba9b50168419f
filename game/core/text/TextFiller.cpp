/*
 * Replaces the slots of a text by values, from left to right. The run copies everything up to a
 * percent sign, then slot() reads the form of the slot and moves the position behind it. Named
 * slots search the list of values, positional ones take the unnamed values in turn, and both get
 * their words from TextValue::formatted(). A text with a key also has its %s and named values
 * wrapped in direction marks where they need them. A malformed slot or a missing positional value
 * throws, while a missing named one reads "nil" if it is shown as a string.
 */
#include "game/core/text/TextFiller.h"
#include "engine/base/Log.h"
#include "engine/text/Fonts.h"
#include "engine/text/Utf8.h"
#include <algorithm>
#include <stdexcept>
#include <unicode/uchar.h>

namespace
{
std::string_view trimmed(std::string_view text)
{
    while (!text.empty() && text.front() == ' ')
        text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ')
        text.remove_suffix(1);
    return text;
}

// A name in another writing turns what stands beside it, unless it stands between these marks. Values may
// hold texts that were filled before; a mark too many, as a player may have written it, doesn't end them.
std::string isolated(std::string value)
{
    // The first two are Unicode's first strong isolate and its end: what lies between takes its
    // direction from its own first strong character and doesn't affect its neighbours.
    constexpr char32_t open = 0x2068, close = 0x2069, leftwardsMark = 0x200F;
    const std::u32string text = decodeUtf8(value);
    const auto isLeftwards = [](char32_t c) {
        const UCharDirection side = u_charDirection(UChar32(c));
        return side == U_RIGHT_TO_LEFT || side == U_RIGHT_TO_LEFT_ARABIC;
    };
    const auto turns = [&](char32_t c) {
        return isLeftwards(c) || (fonts().rightToLeft() && u_charDirection(UChar32(c)) == U_LEFT_TO_RIGHT);
    };
    // Digits and punctuation turn nothing, so a plain "12" comes back without marks. In a
    // right-to-left game Latin letters count as turning, too.
    if (std::ranges::none_of(text, turns))
        return value;
    std::u32string result{open};
    std::size_t depth = 1;
    bool hasOwnWords = false;
    for (const char32_t c : text) {
        // Depth 1 is the level of the outer mark. A closing mark found there has no partner in the
        // value and would end the isolation early, so it is dropped.
        if (c == close && depth == 1)
            continue;
        // Adding -1 to the unsigned depth wraps around to one less. The check above keeps it from
        // falling below 1.
        depth += c == open ? 1 : c == close ? -1 : 0;
        hasOwnWords |= depth == 1 && turns(c);
        result += c;
    }
    // "ID: 7" with its words between marks has no direction of its own.
    if (!hasOwnWords && fonts().rightToLeft() && std::ranges::any_of(text, isLeftwards))
        result.insert(1, 1, leftwardsMark);
    // An opening mark without a partner leaves the depth above 1. Adding as many closing marks as
    // the depth says balances the result in every case.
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

    // Moves the result out at the end, so a Filler can run only once.
    std::string run()
    {
        while (true) {
            std::size_t percent = text.find('%', at);
            // Without another percent sign the count is far too large, and substr() cuts it to the
            // rest of the text.
            result += text.substr(at, percent - at);
            if (percent == std::string_view::npos)
                return std::move(result);
            at = percent + 1;
            slot();
        }
    }

private:
    // Starts with the position just behind the percent sign and leaves it behind the whole slot. A
    // percent sign that ends the text gives '\0' here and is refused by positional().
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
            // The position was on the dot, with one letter behind it: in "%<n>.d" the jump by 2
            // leaves the d at text[at - 1]. This form has no room for a width or precision.
            at += 2;
            return appendNamed(value, text[at - 1]);
        }
        default:
            return positional();
        }
    }

    void positional()
    {
        // In "%05.1f" the flags are "05.1" and the conversion is f. A space is a flag as well, so
        // "50% off" would be read as a slot with the conversion o; such a sign has to be written
        // twice.
        std::size_t end = text.find_first_not_of("-+ #0123456789.", at);
        if (end == std::string_view::npos)
            fail("a percent sign begins no slot");
        std::string_view flags = text.substr(at, end - at);
        at = end + 1;
        // Named values are passed over here, so both kinds can be mixed in one list. The index
        // only grows: no value is taken twice, and unnamed ones left over at the end are ignored.
        while (next < slots.size() && !slots[next].name.empty())
            ++next;
        if (next == slots.size())
            fail("a value is missing");
        result += words(slots[next++].value, flags, text[end]);
    }

    std::string words(const TextValue &value, std::string_view flags, char conversion) const
    {
        // In a text with a key, %s writes 1200 as "1,200", but flags of its own, as in %5s, keep
        // the plain digits.
        if (key.empty() || conversion != 's')
            return value.formatted(flags, conversion);
        // Amounts have the comma of their thousands. An ID has none, and is given as text.
        return isolated(value.formatted(flags.empty() ? "'" : flags, 's'));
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
        // Static, because a reference to it is returned.
        static const TextValue none;
        // The first value present under the name wins; an absent one is skipped, so a later slot
        // of the same name can still supply it.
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
        // A pair becomes one sign and a lone sign stays, so "50%%" and "50%" both read "50%".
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
    // A reference, like the views beside it: a Filler mustn't outlive the arguments it was made
    // from.
    const TextSlots &slots;
    const std::string_view key;
    std::size_t at = 0, next = 0;
    std::string result;
};
}

std::string fillText(std::string_view text, const TextSlots &slots)
{
    return fillText(text, slots, {});
}

std::string fillText(std::string_view text, const TextSlots &slots, std::string_view key)
{
    return Filler(text, slots, key).run();
}
