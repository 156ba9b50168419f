/*
 * Builds chat lines for tests out of plain numbers, so that a missing, doubled or misplaced line
 * can be told from its text or its time.
 */
#pragma once
#include "game/app/gallery/sampleChat.h"
#include <cstdio>
#include <string>
#include <vector>

inline constexpr std::int64_t Me = 1000001, Layla = 1000002, Lions = 7;

// Layla's line of that number, which is also its text and its second.
inline ChatMessage lineNumber(int number, ChatType channel = COUNTRY_CHAT)
{
    char time[32];
    // Number 75 gives 12:01:15. Numbers have to stay below 3600 to give a real time.
    std::snprintf(time, sizeof time, "2026-05-01 12:%02d:%02d", number / 60, number % 60);
    return {.chatType = channel,
            .playerID = Layla,
            .name = "Layla",
            .content = std::to_string(number),
            .sendTime = time,
            .allianceID = Lions,
            .icon = 2};
}

inline std::vector<ChatMessage> linesNumbered(int first, int last)
{
    std::vector<ChatMessage> lines;
    for (int number = first; number <= last; ++number)
        lines.push_back(lineNumber(number));
    return lines;
}

inline ChatMessage lineOfKind(ChatType channel, ChatCate kind, const std::string &content, int number = 0)
{
    ChatMessage line = lineNumber(number, channel);
    // The kind travels in messageId, and the number is left to set the time alone.
    line.messageId = int(kind);
    line.content = content;
    return line;
}
