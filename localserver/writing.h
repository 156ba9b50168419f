#pragma once
#include <string>

// The door for all that others will read: at most so many letters, none that nobody sees, no emoji and no
// forbidden word.
bool isFitToRead(const std::string &text, std::size_t letters);
// The same for a player or a city.
bool isFitName(const std::string &);
// Whether it looks like that of a speaker of the game itself, who keeps it.
bool isGamesOwn(const std::string &name);
// "Sultan" isn't free when there is a "Su1tan".
bool lookAlike(const std::string &name, const std::string &other);
