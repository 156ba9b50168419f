/*
 * Keeps the language in effect as a pointer into a fixed table of four, whose columns hold the
 * name that each user of it expects. setGameLanguage moves the pointer and passes the change on to
 * texts, fonts, layouts and tables; the short getters just read the current row. Until its first
 * call everything is English.
 */
#include "game/core/text/Language.h"
#include "engine/files/Preferences.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/text/Fonts.h"
#include "game/core/Launcher.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include <algorithm>

namespace
{
constexpr const char *Saved = "DefaultLanguage";

struct Language {
    LanguageType type;
    const char *locale, *postfix, *web, *chat, *letters;
};
constexpr Language languages[] = {
    {LanguageType::ENGLISH, "en_us", "_EN", "en", "en", "en"},
    {LanguageType::CHINESE, "zh_cn", "", "cn", "zh", "zh_CN"},
    {LanguageType::ARABIC, "arab", "_AR", "alb", "ara", "ar"},
    {LanguageType::TRADITIONALCHINESE, "zh_hk", "_HK", "hk", "hk", "zh_TW"},
};
const Language *current = &languages[0];

// The first match wins, so "zh-Hant" must stand before "zh", which also begins it. Languages
// without a row in the table above can be recognized and saved here, but are shown in English.
constexpr std::pair<std::string_view, LanguageType> phoneLanguages[] = {
    {"zh-Hant", LanguageType::TRADITIONALCHINESE},
    {"zh", LanguageType::CHINESE},
    {"ar", LanguageType::ARABIC},
    {"fr", LanguageType::FRENCH},
    {"it", LanguageType::ITALIAN},
    {"de", LanguageType::GERMAN},
    {"es", LanguageType::SPANISH},
    {"nl", LanguageType::DUTCH},
    {"ru", LanguageType::RUSSIAN},
    {"ko", LanguageType::KOREAN},
    {"ja", LanguageType::JAPANESE},
    {"hu", LanguageType::HUNGARIAN},
    {"pt", LanguageType::PORTUGUESE},
    {"no", LanguageType::NORWEGIAN},
    {"nb", LanguageType::NORWEGIAN},
};

LanguageType phoneLanguage()
{
    const std::string name = phone().language();
    // Comparing only the beginning lets a region follow: "ar-EG" is Arabic.
    for (const auto &[letters, language] : phoneLanguages)
        if (name.starts_with(letters))
            return language;
    return LanguageType::ENGLISH;
}
}

LanguageType savedLanguage()
{
    return static_cast<LanguageType>(preferences().integer(Saved, static_cast<int>(phoneLanguage())));
}

void setGameLanguage(std::optional<LanguageType> chosen)
{
    LanguageType type = chosen ? *chosen : savedLanguage();
    // Saved before the replacements below, so the setting keeps the language itself and not the
    // English shown for it. A language passed in is used but not written here.
    if (!chosen)
        preferences().set(Saved, static_cast<std::int64_t>(type));
    if (type == LanguageType::CHINESE && Launcher.CHID == LauncherCHID::huawei)
        type = LanguageType::ENGLISH; // that store offers no Chinese texts
    auto *known = std::find_if(std::begin(languages), std::end(languages),
                               [&](const Language &language) { return language.type == type; });
    current = known == std::end(languages) ? &languages[0] : known;
    // current has to be set by now, since isArabLanguageVersion below reads it for the direction.
    i18n.setLocale(current->locale);
    fonts().setLanguage(current->letters);
    layouts().setRightToLeft(isArabLanguageVersion());
    forgetTables();
}

bool isArabLanguageVersion()
{
    return current->type == LanguageType::ARABIC;
}
const char *gMultiLanguagePostfix()
{
    return current->postfix;
}
const char *getGameLanguage()
{
    return current->web;
}
const char *webLanguage(LanguageType type)
{
    const auto *known = std::ranges::find(languages, type, &Language::type);
    return known == std::end(languages) ? "" : known->web;
}
const char *getGoogleChatLanguageSubfix()
{
    return current->chat;
}
const char *languageOfSubfix(std::string_view subfix)
{
    // "ara" gives "alb"; an unknown name gives "en", where webLanguage gives an empty text.
    const auto *known = std::ranges::find(languages, subfix, &Language::chat);
    return known == std::end(languages) ? "en" : known->web;
}

std::array<std::string, 4> getAllianceLanguage()
{
    // The position is the number in the alliances' records, so a new order would rename the
    // language of existing ones.
    return {"ENGLISH", "简体中文", "العربية", "繁體中文"};
}
