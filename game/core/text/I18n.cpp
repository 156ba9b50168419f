/*
 * Holds the texts of each language in tables by name and finds them by key. A lookup goes through
 * the language's replacing table, then its own, and translate repeats this for English before it
 * gives up. The keys and texts are views into the content that their table owns, so that string
 * may change only together with the map.
 */
#include "game/core/text/I18n.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "engine/files/Files.h"
#include "game/core/text/TextFiller.h"
#include <algorithm>
#include <cmath>
#include <stdexcept>

I18n i18n;

namespace
{
const std::string English = "en_us";
// Texts that replace those of a language's own table stand in a second table.
const char *const Override = "_1";

const TextSlot *named(const TextSlots &slots, std::string_view name)
{
    for (const TextSlot &slot : slots)
        if (slot.name == name)
            return &slot;
    return nullptr;
}

// All four languages count as English does: a text with a form for one and a form for the rest.
const char *formFor(double count)
{
    // -1 takes ".one" as 1 does; 0 and 1.5 take ".other".
    return std::abs(count) == 1 ? ".one" : ".other";
}
}

void I18n::load()
{
    for (const char *name : {"zh_cn", "en_us", "arab", "zh_hk"})
        for (const std::string &table : {std::string(name), std::string(name) + Override})
            load(table, files().read(table + ".texts").value_or(""));
}

void I18n::load(const std::string &name, std::string content)
{
    Table &table = tables[name];
    // The old views go before the content they point into is replaced.
    table.texts.clear();
    table.content = std::move(content);
    // Reads from the stored string, not the parameter, because the views must outlive this call.
    std::string_view rest = table.content;
    table.texts.reserve(std::count(rest.begin(), rest.end(), '\0') / 2);
    auto take = [&rest] {
        std::string_view piece = rest.substr(0, rest.find('\0'));
        rest.remove_prefix(std::min(piece.size() + 1, rest.size()));
        return piece;
    };
    while (!rest.empty()) {
        // The key needs a statement of its own: in a single assignment the right side would run
        // first and swap key and text.
        std::string_view key = take();
        table.texts[key] = take();
    }
}

void I18n::reset()
{
    tables.clear();
    locale = English;
}

void I18n::eachText(const std::string &name,
                    const std::function<void(std::string_view, std::string_view)> &tell) const
{
    for (const auto &[key, text] : valueIn(tables, name).texts)
        tell(key, text);
}

void I18n::setLocale(std::string name)
{
    if (name.empty())
        throw std::invalid_argument("i18n.setLocale requires a non-empty string on its newLocale");
    locale = std::move(name);
}

const std::string_view *I18n::find(const std::string &locale, std::string_view key) const
{
    for (const std::string &name : {locale + Override, locale})
        if (const auto *text = findIn(valueIn(tables, name).texts, key))
            return text;
    return nullptr;
}

bool I18n::has(std::string_view key) const
{
    return find(locale, key) || find(English, key) || find(English, std::string(key) + ".other");
}

std::string I18n::translate(std::string_view key, const TextSlots &slots) const
{
    if (key.empty())
        throw std::invalid_argument("i18n.translate requires a non-empty string on its key");
    const TextSlot *other = named(slots, "locale");
    const std::string &first = other ? other->value.text() : locale;
    const TextSlot *count = named(slots, "count");
    for (const std::string &language : {first, English}) {
        const std::string_view *text = find(language, key);
        // For the key "days" and a count of 3 this tries "days.other"; without a count,
        // "days.one". The language's own forms come before any English text.
        if (!text)
            text = find(language, std::string(key) + formFor(count ? count->value.number() : 1));
        if (text)
            return fillText(*text, slots, key);
    }
    // Used only when English has no text either; giving one also keeps the key out of the log.
    const TextSlot *otherwise = named(slots, "default");
    if (!otherwise)
        logOnce("there is no text \"" + std::string(key) + "\"");
    return otherwise ? otherwise->value.text() : std::string();
}
