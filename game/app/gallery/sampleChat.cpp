/*
 * Packs chat lines, a channel's history and the count of shares left into command messages and
 * dispatches them through the server connection. deliver() reaches the chat manager first, so that
 * it is there to hear them.
 */
#include "game/app/gallery/sampleChat.h"
#include "game/core/net/Svrconn.h"
#include "game/model/chat/ChatMgr.h"
#include "proto/globalcmd.h"

namespace
{
void deliver(CommandMessage &body)
{
    chatMgr();
    svrconn().dispatchcmd(body);
}
}

void hearLine(const ChatMessage &line)
{
    CommandMessage body(CMD_GAME_CHAT, STC_USER_CHAT_BACK);
    body.WriteByte(1);
    write(body, line, Writer::Server);
    deliver(body);
}

void hearHistory(ChatType channel, const std::vector<ChatMessage> &oldestFirst)
{
    CommandMessage body(CMD_CHAT_MODULE, STC_CHAT_CACHE_BACK);
    body.WriteByte(1);
    body.WriteByte(std::uint8_t(channel));
    // The number of lines goes ahead of them, and must match what the loop writes.
    body.WriteInt(std::ssize(oldestFirst));
    for (const ChatMessage &line : oldestFirst)
        write(body, line, Writer::Server);
    deliver(body);
}

void hearSharesLeft(int shares)
{
    CommandMessage body(CMD_STORE_HOUSE, STC_GET_BATTLETIME_BACK);
    body.WriteInt(shares);
    deliver(body);
}
