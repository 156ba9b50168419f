#pragma once
#include "game/core/text/TextValue.h"
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <unordered_map>

// The texts of the screens, looked up by key in the language that the player reads:
//     i18n("btn_upgrade")     i18n("before_min", {{"time", 5}})     i18n("lost_of", {12, 80})
// A key without a text in this language answers in English; without any, with an empty text.
// A text with the forms "key.one" and "key.other" is chosen by the value named "count".
// The values "locale" and "default" choose another language and what to answer for an unknown key.
class I18n
{
public:
    std::string operator()(std::string_view key, std::initializer_list<TextSlot> slots = {}) const
    {
        return translate(key, slots);
    }
    std::string operator()(std::string_view key, const TextSlots &slots) const
    {
        return translate(key, slots);
    }
    std::string translate(std::string_view key, const TextSlots &slots) const;
    bool has(std::string_view key) const;

    // "en_us", "zh_cn", "zh_hk" or "arab"; others read the English texts.
    void setLocale(std::string locale);
    const std::string &getLocale() const { return locale; }

    // Reads the texts of all languages from the data files, in place of those it holds.
    void load();
    // One table of texts, as the asset builder writes it: key and text by turns, each ended by a zero byte.
    void load(const std::string &table, std::string content);
    void reset();
    // All texts of one table, such as "zh_cn" or "zh_cn_1", whose texts replace those of the first.
    void eachText(const std::string &table,
                  const std::function<void(std::string_view key, std::string_view text)> &) const;

private:
    struct Table {
        std::string content;
        std::unordered_map<std::string_view, std::string_view> texts;
    };
    const std::string_view *find(const std::string &locale, std::string_view key) const;

    std::unordered_map<std::string, Table> tables;
    std::string locale = "en_us";
};

extern I18n i18n;
