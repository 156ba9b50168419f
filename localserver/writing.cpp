/*
 * Judges names and texts by what a reader would see. A name loses its joiners and passes
 * writable(), then ICU turns it into a skeleton, in which letters that look alike become the same.
 * isFitName() builds on isFitToRead() and isGamesOwn(), which searches the skeletons of the game's
 * own speakers.
 */
#include "localserver/writing.h"
#include "engine/text/Utf8.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/rules/player/PlayerLT.h"
#include <algorithm>
#include <unicode/uspoof.h>
#include <vector>

namespace
{
icu::UnicodeString lettersOf(const std::string &name)
{
    return icu::UnicodeString::fromUTF8(encodeUtf8(writable(withoutJoiners(name))));
}

icu::UnicodeString lookOf(const icu::UnicodeString &letters)
{
    // ICU returns at once if this already holds a failure, so it must start as zero.
    UErrorCode error = U_ZERO_ERROR;
    static const USpoofChecker *const eye = uspoof_open(&error);
    icu::UnicodeString look;
    uspoof_getSkeletonUnicodeString(eye, 0, letters, look, &error);
    return look;
}

icu::UnicodeString lookInSmallLetters(const std::string &name)
{
    return lookOf(lettersOf(name).foldCase());
}

// Under which names the game itself speaks in the chat and by mail, in all languages.
struct Speakers {
    std::vector<icu::UnicodeString> looks;

    Speakers()
    {
        I18n texts;
        texts.load();
        for (const char *speaker : {"chat_system", "game_master", "alliance_msg"})
            for (const char *locale : {"en_us", "zh_cn", "zh_hk", "arab"})
                looks.push_back(lookInSmallLetters(texts(speaker, {{"locale", locale}})));
    }
};
const Lookup<Speakers> speakers;
}

bool isFitToRead(const std::string &text, std::size_t letters)
{
    const std::u32string seen = withoutJoiners(text);
    // Counts code points, not bytes: ten Chinese letters are 30 bytes but count as 10.
    return seen.size() <= letters && writable(seen) == seen && !haveEmoji(text) &&
           !PlayerLT::CheckLeachKeyWord(text);
}

bool isFitName(const std::string &name)
{
    constexpr std::size_t Longest = 10;
    return trimStr(name) == name && name.find('\n') == name.npos && isFitToRead(name, Longest) &&
           !isGamesOwn(name);
}

bool isGamesOwn(const std::string &name)
{
    return std::ranges::count(speakers->looks, lookInSmallLetters(name)) > 0;
}

bool lookAlike(const std::string &name, const std::string &other)
{
    // Case still counts here, unlike in isGamesOwn().
    return lookOf(lettersOf(name)) == lookOf(lettersOf(other));
}
