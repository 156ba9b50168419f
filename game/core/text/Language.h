#pragma once
#include "game/core/constants/LanguageType.h"
#include <array>
#include <optional>
#include <string>
#include <string_view>

// The language that the player reads: texts, tables and the direction of every screen follow it.

// Without a language: the one of the settings, at first the phone's, which is kept as the player's choice.
// Screens that are open keep their texts.
void setGameLanguage(std::optional<LanguageType> language = {});
// The language of the settings; the phone's, until the player has chosen one.
LanguageType savedLanguage();
// Screens run from right to left.
bool isArabLanguageVersion();

// What the language-specific pictures end with: "", "_EN", "_AR" or "_HK".
const char *gMultiLanguagePostfix();
// For web services: "cn", "hk", "en" or "alb".
const char *getGameLanguage();
// The same for another language; "" for one that the game doesn't speak.
const char *webLanguage(LanguageType);
// For the service that translates chat lines.
const char *getGoogleChatLanguageSubfix();
// What getGameLanguage calls the language that this service calls so: "alb" for "ara".
const char *languageOfSubfix(std::string_view subfix);
// What alliances may speak, by the number of the language in their record; each named in itself.
std::array<std::string, 4> getAllianceLanguage();
