#include "game/chat/ChatMgr.h"
#include "game/core/ModuleMgr.h"

ChatMgr &chatMgr()
{
    return sharedMgr<ChatMgr>();
}
