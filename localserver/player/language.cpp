/*
 * Finds the server's texts by key and language, and turns the language number that a phone sends
 * into one that the game speaks.
 */
#include "localserver/player/language.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/Language.h"
#include "localserver/Player.h"
#include "localserver/player/player.pb.h"
#include <map>

namespace
{
struct ServerTexts {
    std::map<std::pair<std::string, std::string>, std::string> all; // by key and language

    ServerTexts()
    {
        for (TableReader cell("L_ServerText"); cell.next();) {
            std::string key, language;
            cell("Key", key)("Language", language).once();
            cell("Text", all[{key, language}]);
        }
    }
};
const Lookup<ServerTexts> texts;
}

std::string serverText(const std::string &key, const std::string &language)
{
    // Tries the wanted language, then English; a key with neither comes back itself, so the reader
    // gets some text in any case.
    for (const std::string &wanted : {language, std::string("en")})
        if (const std::string *text = findIn(texts->all, {key, wanted}))
            return *text;
    return key;
}

LanguageType spokenLanguage(int phones)
{
    const auto language = LanguageType(phones);
    // Looks at the first character of the name: an empty one means that the language isn't spoken.
    return *webLanguage(language) ? language : LanguageType::ENGLISH;
}

std::string languageOf(const Player &player)
{
    return webLanguage(spokenLanguage(player.state<saved::Pushes>().language()));
}
