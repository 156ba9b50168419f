/*
 * Holds the language the game runs in and gives out the codes that its parts know it by.
 * setGameLanguage takes the caller's choice, or else the saved language, finds its row in the
 * table and passes it on to texts, fonts and layouts. The getters read from that row, which is
 * English until the first call.
 */
#include "game/text/Language.h"

#include "engine/files/Preferences.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/text/Fonts.h"
#include "game/launcher/Launcher.h"
#include "game/tables/Lookup.h"
#include "game/text/I18n.h"

namespace
{
constexpr const char *Saved = "DefaultLanguage";

// Each use has its own code for the same language: Traditional Chinese is zh_hk for the texts, hk
// for the web and zh_TW for the fonts.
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

LanguageType phoneLanguage()
{
    const std::string name = phone().language();
    // Only the script decides: zh-Hant-TW is Traditional, while zh-CN or a bare zh is Simplified.
    if (name.starts_with("zh"))
        return name.find("Hant") != name.npos ? LanguageType::TRADITIONALCHINESE : LanguageType::CHINESE;
    return name.starts_with("ar") ? LanguageType::ARABIC : LanguageType::ENGLISH;
}

LanguageType savedLanguage()
{
    const auto phone = static_cast<std::int64_t>(phoneLanguage());
    const std::int64_t saved = preferences().integer(Saved, phone);
    // Written back at once, so the phone's language counts only at the first start; changing it
    // later leaves the game as it was.
    preferences().set(Saved, saved);
    return static_cast<LanguageType>(saved);
}
}

void setGameLanguage(std::optional<LanguageType> chosen)
{
    // A language chosen by the caller isn't saved here.
    LanguageType type = chosen ? *chosen : savedLanguage();
    if (type == LanguageType::CHINESE && Launcher.CHID == LauncherCHID::huawei)
        type = LanguageType::ENGLISH; // that store offers no Chinese texts
    auto *known = std::find_if(std::begin(languages), std::end(languages),
                               [&](const Language &language) { return language.type == type; });
    // A saved number that fits no row ends up as English.
    current = known == std::end(languages) ? &languages[0] : known;
    i18n.setLocale(current->locale);
    fonts().setLanguage(current->letters);
    // Reads `current`, so it must come after the row is set.
    layouts().setRightToLeft(isArabLanguageVersion());
    forgetTables();
}

LanguageType gameLanguage()
{
    return current->type;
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
const char *getGoogleChatLanguageSubfix()
{
    return current->chat;
}

std::array<std::string, 4> getAllianceLanguage()
{
    // In the same order as the rows of `languages`.
    return {"ENGLISH", "简体中文", "العربية", "繁體中文"};
}
