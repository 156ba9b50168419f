#pragma once
#include "game/core/constants/chat.h"
#include <cstdint>
#include <string>
#include <vector>

class CommandMessage;

// A line of chat.
struct ChatMessage {
    ChatType chatType = COUNTRY_CHAT;
    ChatFormal chatFormal = ChatFormal::Normal_CHAT;
    std::int64_t messageId = 0; // a ChatCate if the line isn't just talk, or the mail of a shared report
    std::int64_t playerID = 0;
    std::string name, content, sendTime;
    int vipLevel = 0;
    bool vipActivation = false;
    std::string allianceName;
    int alliancePost = 0;
    std::int64_t allianceID = 0;
    int icon = 0, bubbleID = 0;

    // What a notice said between its commas, before it was put into words.
    std::vector<std::string> table_content;
    // Its place among the lines that are kept: older ones have lower numbers.
    std::int64_t number = 0;

    bool isShare() const { return chatFormal == ChatFormal::ShareBattle; }
    // A shared report is of no kind, whatever the number of its mail.
    bool is(ChatCate kind) const { return !isShare() && messageId == int(kind); }
    bool isSystem() const { return chatType == SYSTEM_MESSAGE_CHAT; }
    bool isHorn() const { return chatType == COUNTRY_CHAT && is(Chat_Radio); }
    bool isGameMaster() const { return chatType != UNION_CHAT && !isSystem() && is(Chat_GameManager); }
    bool isRedPacket() const { return chatType == UNION_CHAT && is(Chat_RedPacket); }
    bool isAllianceNotice() const
    {
        return is(Chat_Join) || is(Chat_Quit) || is(Chat_Qut) || is(Chat_Demise);
    }
    // The kingdom reads the system's lines among its own.
    ChatType channel() const { return isSystem() ? COUNTRY_CHAT : chatType; }
};

// A line as it stands in a message, where the phone puts the time further back than the server does.
enum class Writer { Phone, Server };
void write(CommandMessage &, const ChatMessage &, Writer);
ChatMessage readLine(CommandMessage &, Writer);

// The player may not speak for a while.
struct ChatBanNotice {
    ChatType chatType = COUNTRY_CHAT;
    std::int64_t playerID = 0;
    std::string name, beginTime, endTime;
};
