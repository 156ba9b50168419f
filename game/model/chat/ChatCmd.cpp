/*
 * Writes and reads the chat's message bodies. Lines to be sent are built by ownLine from what the
 * other managers know of the player, then pass through sendLine, which chooses nothing but the
 * module and action it is given. The readers take values strictly in the order in which they were
 * written, and check for a short body only after reading.
 */
#include "game/model/chat/ChatCmd.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/net/CmdPB.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/VipLogic.h"
#include "proto/globalcmd.h"

namespace
{
bool sendLine(int module, int action, ChatMessage line)
{
    // The line is a copy, so the caller's own keeps its playerID, by which ChatMgr later
    // recognises the echo.
    line.playerID = 0; // the server knows who speaks
    return send(module, action, [&](CommandMessage &body) { write(body, line, Writer::Phone); });
}
}

ChatMessage ChatCmd::ownLine(ChatType type, const std::string &content, ChatFormal form,
                             std::int64_t messageId)
{
    // The player's own data may not be there yet; then the name comes from playerMgr. An id of 0
    // means no alliance, which leaves the alliance's name blank and the post 0.
    const PlayerData *own = otherMgr().GetOwnData();
    const AllianceBaseMgr &alliances = allianceBaseMgr();
    const std::int64_t aid = alliances.GetAllianceID();
    const AllianceInfo *alliance = aid ? alliances.GetAllianceInfoByAIDNoSend(aid) : nullptr;
    return {.chatType = type,
            .chatFormal = form,
            .messageId = messageId,
            .playerID = playerMgr().GetPlayerid(),
            .name = own ? own->playerName : playerMgr().GetName(),
            .content = content,
            .sendTime = activityMgr().getServerTimeStr(),
            .vipLevel = int(playerMgr().GetGoodsCount(VIP_LV)),
            .vipActivation = VipLogic::IsVipActive(),
            .allianceName = alliance ? alliance->name : "",
            .alliancePost = aid ? alliances.GetPost() : 0,
            .allianceID = aid,
            .icon = playerMgr().GetIcon(),
            .bubbleID = buffMgr().getCurqiPao()};
}

bool ChatCmd::sendChatInfo(const ChatMessage &line)
{
    return sendLine(CMD_GAME_CHAT, CTS_USER_CHAT, line);
}

void ChatCmd::sendBattleShareInfo(const ChatMessage &line)
{
    sendLine(CMD_STORE_HOUSE, CTS_SHARE_BATTLE, line);
}

void ChatCmd::sendRadio(const ChatMessage &line)
{
    sendLine(CMD_STORE_HOUSE, CTS_USE_MARQUEE, line);
}

void ChatCmd::sendChatCache(ChatType type, int begin, int count, std::int64_t allianceID,
                            Svrconn::Question question)
{
    // Captures by value, so the body can be written after this call has returned. The type takes
    // one byte, the other three are integers, and their order is part of the protocol.
    const auto writeBody = [=](CommandMessage &body) {
        body.WriteByte(std::uint8_t(type));
        body.WriteInt(begin);
        body.WriteInt(count);
        body.WriteInt(allianceID);
    };
    fetch(CMD_CHAT_MODULE, CTS_CHAT_CACHE, writeBody, std::move(question));
}

void ChatCmd::sendBattleShareNum()
{
    fetch(CMD_STORE_HOUSE, CTS_GET_BATTLETIME);
}

std::optional<ChatMessage> ChatCmd::readChatInfo(CommandMessage &body)
{
    // The first byte is 1 for a granted line. After a refusal nothing more is read.
    if (body.ReadByte() != 1)
        return std::nullopt;
    const ChatMessage line = readLine(body, Writer::Server);
    return body.failed() ? std::nullopt : std::optional(line);
}

ChatCmd::History ChatCmd::readGetChatCache(CommandMessage &body)
{
    const bool granted = body.ReadByte() == 1;
    // The channel is read even when the server refused, so the page still names it.
    History page{.chatType = ChatType(body.ReadByte())};
    // The test for failure stops a size that promises too much: with 5 announced and 3 present,
    // the fourth read fails, the loop ends and the whole page is dropped.
    for (std::int64_t size = body.ReadInt(); size > 0 && !body.failed(); --size)
        page.cacheList.push_back(readLine(body, Writer::Server));
    if (!granted || body.failed())
        page.cacheList.clear();
    return page;
}

std::optional<ChatBanNotice> ChatCmd::readChatBanInfo(CommandMessage &body)
{
    // Here 0 announces the ban, unlike the 1 that means success in the other readers.
    if (body.ReadByte() != 0)
        return std::nullopt;
    ChatBanNotice ban;
    ban.chatType = ChatType(body.ReadByte());
    ban.playerID = body.ReadInt();
    ban.name = body.ReadString();
    ban.beginTime = body.ReadString();
    ban.endTime = body.ReadString();
    return body.failed() ? std::nullopt : std::optional(ban);
}
