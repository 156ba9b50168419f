#pragma once
#include "game/core/Manager.h"

// What players say to each other.
class ChatMgr : public Manager
{
public:
    void Refresh() override {}
};

ChatMgr &chatMgr();
