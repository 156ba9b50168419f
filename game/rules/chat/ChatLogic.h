#pragma once
#include "game/core/MapPoint.h"
#include "game/rules/chat/ChatMessage.h"
#include <optional>
#include <string>
#include <string_view>

// What a voice message says of itself.
struct VoiceNote {
    std::string file;           // empty when its name isn't one that a phone may fetch
    std::optional<int> seconds; // rounded up
};

// What a player may write, and what hides in the lines of others. Their words may be anything.
struct ChatLogic {
    static constexpr std::size_t LongestLine = 50; // characters

    // Up to its first line break.
    static std::string firstLine(const std::string &typed);
    // The key of the reason why these words can't be sent; nothing when they can.
    static const char *refusalOf(const std::string &typed);

    // Nothing unless it is all digits, and few enough.
    static std::optional<std::int64_t> numberIn(std::string_view text);
    // Of the values between the commas, counted from 0.
    static std::optional<std::int64_t> numberAt(std::string_view content, std::size_t field);

    // "Boar ( X:12 Y:345 )"
    static std::optional<MapPoint> placeIn(std::string_view content);
    static std::int64_t redPacketOf(const ChatMessage &line) { return numberAt(line.content, 1).value_or(0); }
    // Both lines announce the same one.
    static bool areOnePacket(const ChatMessage &, const ChatMessage &);
    // When the rally to which a line calls sets out, on the server's clock.
    static std::optional<std::int64_t> rallyEndOf(const ChatMessage &);
    static VoiceNote voiceOf(const ChatMessage &);
};
