#pragma once
#include "game/core/constants/LanguageType.h"
#include <string>

class Player;

// English for a phone whose own language the game doesn't speak.
LanguageType spokenLanguage(int phones);

// What the server says of itself, in the language of whoever reads it: "en", "cn", "hk" or "alb". Any other
// text stays as it is.
std::string serverText(const std::string &key, const std::string &language);
// As his phone has told it.
std::string languageOf(const Player &);
