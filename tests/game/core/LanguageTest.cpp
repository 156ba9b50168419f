/*
 * Checks how the game picks its language from the phone, the stored preference or an explicit
 * choice. The steps of the first test build on each other, because settings, preferences and the
 * current language are shared state.
 */
#include "game/core/text/Language.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "game/core/Launcher.h"
#include "game/core/text/I18n.h"
#include <gtest/gtest.h>

TEST(Language, FollowsThePhoneOnceAndThenTheSettings)
{
    settings().set("system_language", "ar");
    // This first call also stores the number found for the phone's language. The second finds 12
    // stored and ignores the changed phone.
    setGameLanguage();
    EXPECT_EQ(i18n.getLocale(), "arab");
    EXPECT_TRUE(isArabLanguageVersion());
    EXPECT_STREQ(getGameLanguage(), "alb");
    EXPECT_EQ(preferences().integer("DefaultLanguage"), 12);

    settings().set("system_language", "zh-Hant");
    setGameLanguage();
    EXPECT_TRUE(isArabLanguageVersion()) << "what the settings hold goes first";

    // A language passed in takes effect at once but is not stored, so the preference stays at 12.
    setGameLanguage(LanguageType::TRADITIONALCHINESE);
    EXPECT_EQ(i18n.getLocale(), "zh_hk");
    EXPECT_STREQ(gMultiLanguagePostfix(), "_HK");
    EXPECT_EQ(preferences().integer("DefaultLanguage"), 12) << "only the settings page keeps a choice";

    // With this channel set, a request for Chinese yields English.
    Launcher.CHID = LauncherCHID::huawei;
    setGameLanguage(LanguageType::CHINESE);
    EXPECT_STREQ(getGameLanguage(), "en");

    setGameLanguage(LanguageType::RUSSIAN);
    EXPECT_STREQ(gMultiLanguagePostfix(), "_EN") << "languages without texts read the English ones";
}

TEST(Language, KeepsTheNumberOfAPhoneInAnyLanguage)
{
    for (const auto &[phone, number] : std::initializer_list<std::pair<const char *, LanguageType>>{
             {"zh-Hant", LanguageType::TRADITIONALCHINESE},
             {"zh-Hans", LanguageType::CHINESE},
             {"fr", LanguageType::FRENCH},
             {"xx", LanguageType::ENGLISH}}) {
        settings().set("system_language", phone);
        // Without this the number stored in the previous round would win over the phone.
        preferences().remove("DefaultLanguage");
        setGameLanguage();
        EXPECT_EQ(savedLanguage(), number) << phone;
        // The fallback of -1 tells a number that was never written from a stored one. French keeps
        // its own number, and only the unknown "xx" is stored as English.
        EXPECT_EQ(preferences().integer("DefaultLanguage", -1), int(number));
    }
}
