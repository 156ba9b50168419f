#include "localserver/writing.h"
#include "engine/text/Utf8.h"
#include "game/core/text/TextRules.h"
#include "game/model/player/PlayerLT.h"
#include <unicode/uspoof.h>

namespace
{
icu::UnicodeString lookOf(const std::string &name)
{
    UErrorCode error = U_ZERO_ERROR;
    static const USpoofChecker *const eye = uspoof_open(&error);
    icu::UnicodeString look;
    uspoof_getSkeletonUnicodeString(
        eye, 0, icu::UnicodeString::fromUTF8(encodeUtf8(writable(withoutJoiners(name)))), look, &error);
    return look;
}
}

bool isFitToRead(const std::string &text, std::size_t letters)
{
    const std::u32string seen = withoutJoiners(text);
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
    constexpr const char *speakers[] = {"System", "system", "SYSTEM", "系统", "系統", "النظام"};
    return std::ranges::any_of(speakers, [&](const char *speaker) { return lookAlike(name, speaker); });
}

bool lookAlike(const std::string &name, const std::string &other)
{
    return lookOf(name) == lookOf(other);
}
