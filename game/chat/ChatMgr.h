#pragma once
#include "game/core/Manager.h"
#include "game/core/constants/chat.h"
#include <string>

// event_chat_message_translate_refresh
struct Translation {
    std::string text, realContent; // realContent is what was asked
};

// What players say to each other.
class ChatMgr : public Manager
{
public:
    void Refresh() override {}

    // The latest lines of a channel, without as many as are known already.
    void GetChatCache(ChatType, int known, int count);
    // Has a text put into the player's language. Nothing comes when the service can't.
    void requestTranslate(const std::string &text);
};

ChatMgr &chatMgr();
