#pragma once
#include "game/core/Manager.h"
#include "game/core/constants/chat.h"

// What players say to each other.
class ChatMgr : public Manager
{
public:
    void Refresh() override {}

    // The latest lines of a channel, without as many as are known already.
    void GetChatCache(ChatType, int known, int count);
};

ChatMgr &chatMgr();
