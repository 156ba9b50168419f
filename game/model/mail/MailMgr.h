#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"

// The player's mail.
class MailMgr : public Manager, public ModuleEvent<>
{
public:
    void Refresh() override {}

    // So many mails of all boxes, the newest first; the first one is 1.
    void ReqMailList(int size, int start);
    // Unread ones.
    int GetNewSize() const { return 0; }
};

MailMgr &mailMgr();
