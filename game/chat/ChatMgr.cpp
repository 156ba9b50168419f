/*
 * Asks the server for a channel's cached lines; the body goes by position: the channel as one
 * byte, then known, count and alliance as ints.
 */
#include "game/chat/ChatMgr.h"
#include "game/alliance/AllianceBaseMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/net/CmdPB.h"

ChatMgr &chatMgr()
{
    return sharedMgr<ChatMgr>();
}

void ChatMgr::GetChatCache(ChatType type, int known, int count)
{
    send(CMD_CHAT_MODULE, CTS_CHAT_CACHE, [=](CommandMessage &body) {
        body.WriteByte(std::uint8_t(type));
        body.WriteInt(known);
        body.WriteInt(count);
        body.WriteInt(allianceBaseMgr().GetAllianceID());
    });
}
