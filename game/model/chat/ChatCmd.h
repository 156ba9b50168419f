#pragma once
#include "game/core/net/questions.h"
#include "game/rules/chat/ChatMessage.h"
#include <optional>
#include <string>
#include <vector>

// What client and server say about the chat: bare values in a fixed order. Of a body that ends too soon
// nothing counts.
struct ChatCmd {
    // The player's words, under the name, rank and looks that he has now.
    static ChatMessage ownLine(ChatType, const std::string &content, ChatFormal, std::int64_t messageId);

    static bool sendChatInfo(const ChatMessage &); // false while the line is down
    static void sendBattleShareInfo(const ChatMessage &);
    static void sendRadio(const ChatMessage &);
    // So many lines, behind the newest `begin` ones.
    static void sendChatCache(ChatType, int begin, int count, std::int64_t allianceID, Svrconn::Question);
    static void sendBattleShareNum();

    struct History {
        ChatType chatType = COUNTRY_CHAT;
        std::vector<ChatMessage> cacheList; // oldest first; empty when the server refused
    };
    static std::optional<ChatMessage> readChatInfo(CommandMessage &);
    static History readGetChatCache(CommandMessage &);
    static std::optional<ChatBanNotice> readChatBanInfo(CommandMessage &);
};
