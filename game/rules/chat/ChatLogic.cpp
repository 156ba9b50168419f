/*
 * Judges what a player has typed before it is sent, and picks numbers, map places, rally times and
 * voice files out of lines that others wrote. Such lines are split at fixed marks, and a part that
 * is missing or malformed gives nothing instead of a guess. Digits pass through numberIn, which
 * numberAt, placeIn and wholeSeconds share, so its limits hold for them all.
 */
#include "game/rules/chat/ChatLogic.h"
#include "engine/base/readNumber.h"
#include "engine/base/split.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/TimeText.h"
#include "game/rules/player/PlayerLT.h"
#include <algorithm>

namespace
{
constexpr int LastTile = 699;

bool isVoiceFile(std::string_view name)
{
    // Ending is the length of ".ogg" or ".wav"; a name must be longer, so something stands before
    // it. That part may hold no dot or slash, which keeps the name from leading into another
    // folder.
    constexpr std::size_t Longest = 64, Ending = 4;
    // Unsigned, because isalnum is undefined for negative characters.
    const auto isPlain = [](unsigned char c) { return (c < 128 && std::isalnum(c)) || c == '_' || c == '-'; };
    return name.size() > Ending && name.size() <= Longest &&
           (name.ends_with(".ogg") || name.ends_with(".wav")) &&
           std::ranges::all_of(name.substr(0, name.size() - Ending), isPlain);
}

// "3.2" is 4.
std::optional<int> wholeSeconds(std::string_view text)
{
    constexpr std::int64_t Longest = 600;
    const std::size_t point = std::min(text.find('.'), text.size());
    const auto whole = ChatLogic::numberIn(text.substr(0, point));
    // Any digit but 0 after the point starts another second: "3.0" stays 3. Without a point the
    // search begins at the end and finds nothing.
    const bool begunAnother = text.find_first_of("123456789", point) != text.npos;
    return whole ? std::optional(int(std::min(*whole + begunAnother, Longest))) : std::nullopt;
}
}

std::string ChatLogic::firstLine(const std::string &typed)
{
    // A mark that isn't found gives npos, the largest value, so min leaves the end where it was.
    std::size_t end = typed.size();
    for (const char *mark : {"\r", "\n", "\u0085", "\u2028", "\u2029"})
        end = std::min(end, typed.find(mark));
    return typed.substr(0, end);
}

const char *ChatLogic::refusalOf(const std::string &typed)
{
    // Length, blankness and shielded words are judged on the first line alone, so the verdict
    // doesn't cover text behind a break.
    const std::string line = firstLine(typed);
    if (typed.empty())
        return "content_nil";
    if (utf8len(line) > LongestLine)
        return "content_too_long";
    if (!trimStr(line))
        return "content_wrong_style";
    return PlayerLT::CheckLeachKeyWord(line) ? "reenter_because_of_shielded" : nullptr;
}

std::optional<std::int64_t> ChatLogic::numberIn(std::string_view text)
{
    // Up to 2^53 a double holds every whole number exactly. A negative number would pass this
    // limit, hence the separate test for the sign.
    constexpr std::int64_t Largest = std::int64_t(1) << 53;
    std::int64_t number = 0;
    if (!readNumber(text, number) || text.starts_with('-') || number > Largest)
        return std::nullopt;
    return number;
}

std::optional<std::int64_t> ChatLogic::numberAt(std::string_view content, std::size_t field)
{
    const auto fields = split(content, ",");
    return field < fields.size() ? numberIn(fields[field]) : std::nullopt;
}

std::optional<MapPoint> ChatLogic::placeIn(std::string_view content)
{
    // 0 means not seen yet. In "Boar ( X:12 Y:345 )" the word X:12 sets x, Y:345 completes the
    // pair, and the larger, 345, is within LastTile.
    std::optional<std::int64_t> x = 0, y = 0;
    for (const std::string &word : split(content, " ")) {
        const auto sides = split(word, ":");
        if (sides.size() > 1 && sides[0] == "X")
            x = numberIn(sides[1]);
        if (sides.size() > 1 && sides[0] == "Y" && sides[1].size() <= 3)
            y = numberIn(sides[1]);
        // One unreadable side discards both, so halves of different places aren't joined; it also
        // makes the dereferences below valid.
        if (!x || !y)
            x = y = 0;
        // The first complete pair decides, even if it lies off the map. The limit is tested before
        // the numbers are narrowed to int.
        if (*x > 0 && *y > 0)
            return std::max(*x, *y) <= LastTile ? std::optional(MapPoint(int(*x), int(*y))) : std::nullopt;
    }
    return std::nullopt;
}

bool ChatLogic::areOnePacket(const ChatMessage &one, const ChatMessage &other)
{
    return one.isRedPacket() && other.isRedPacket() && one.playerID == other.playerID &&
           redPacketOf(one) == redPacketOf(other);
}

std::optional<std::int64_t> ChatLogic::rallyEndOf(const ChatMessage &line)
{
    // In "a,b=c=T" the second field is "b=c=T", and its third value, T, is the time.
    const auto fields = split(line.content, ",");
    const auto values = split(fields.size() > 1 ? fields[1] : "", "=");
    return values.size() > 2 ? convertToSecondByTimeStr(values[2]) : std::nullopt;
}

VoiceNote ChatLogic::voiceOf(const ChatMessage &line)
{
    constexpr std::string_view Mark = "_time_";
    const std::size_t mark = line.content.find(Mark);
    // "a.ogg_time_3.2" gives the file a.ogg and 4 seconds. Without the mark the whole content is
    // taken as the name, and the seconds stay unset.
    const std::string name = line.content.substr(0, mark);
    VoiceNote note{.file = isVoiceFile(name) ? name : ""};
    if (mark != std::string::npos)
        note.seconds = wholeSeconds(std::string_view(line.content).substr(mark + Mark.size()));
    return note;
}
