#include "game/model/chat/ChatMgr.h"
#include "game/core/ModuleMgr.h"
#include "game/core/screens.h"
#include "game/model/alliance/AllianceBaseMgr.h"

namespace
{
ChatMessage read(CommandMessage &body)
{
    ChatMessage line;
    line.chatType = ChatType(body.ReadByte());
    line.chatFormal = ChatFormal(body.ReadByte());
    line.playerID = body.ReadInt();
    line.name = body.ReadString();
    line.content = body.ReadString();
    line.sendTime = body.ReadString();
    line.vipLevel = body.ReadByte();
    line.messageId = int(body.ReadInt());
    line.vipActivation = body.ReadByte();
    line.allianceName = body.ReadString();
    line.alliancePost = int(body.ReadInt());
    line.allianceID = body.ReadInt();
    line.icon = int(body.ReadInt());
    line.bubbleID = int(body.ReadInt());
    return line;
}

// The kingdom reads the system's lines among its own.
ChatType channelOf(const ChatMessage &line)
{
    return line.chatType == SYSTEM_MESSAGE_CHAT ? COUNTRY_CHAT : line.chatType;
}
}

ChatMgr &chatMgr()
{
    return sharedMgr<ChatMgr>();
}

ChatMgr::ChatMgr()
{
    on(CMD_GAME_CHAT, STC_USER_CHAT_BACK, &ChatMgr::SendChatMsgRsp);
    on(CMD_CHAT_MODULE, STC_CHAT_CACHE_BACK, &ChatMgr::GetChatCacheRsp);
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

void ChatMgr::SendChatMsgRsp(CommandMessage &body)
{
    screens().stopWaiting();
    const bool accepted = body.ReadByte() == 1;
    const ChatMessage line = read(body);
    if (!accepted || body.failed() || line.chatFormal == ChatFormal::RequestSlave_CHAT)
        return;
    chatList[channelOf(line)].push_back(line);
    dispatchModuleEvent({OperateType::ADD, &line});
}

void ChatMgr::GetChatCacheRsp(CommandMessage &body)
{
    const bool accepted = body.ReadByte() == 1;
    std::deque<ChatMessage> &known = chatList[ChatType(body.ReadByte())];
    std::vector<ChatMessage> older;
    for (std::int64_t count = body.ReadInt(); count > 0 && !body.failed(); --count) {
        const ChatMessage line = read(body);
        const auto isSame = [&](const ChatMessage &other) {
            return other.playerID == line.playerID && other.sendTime == line.sendTime;
        };
        if (!body.failed() && std::ranges::none_of(known, isSame))
            older.push_back(line);
    }
    if (accepted)
        known.insert(known.begin(), older.begin(), older.end());
    dispatchModuleEvent();
}

std::vector<ChatMessage> ChatMgr::GetAllianceChat() const
{
    std::vector<ChatMessage> own;
    const std::int64_t alliance = allianceBaseMgr().GetAllianceID();
    const auto lines = chatList.find(UNION_CHAT);
    if (alliance && lines != chatList.end())
        std::ranges::copy_if(lines->second, std::back_inserter(own),
                             [&](const ChatMessage &line) { return line.allianceID == alliance; });
    return own;
}
