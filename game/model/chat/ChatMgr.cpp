/*
 * Keeps the lines of the kingdom's and the alliance's channel, and tells views of each change by
 * module events. The player's own words are shown at once as an echo and wait in unconfirmed until
 * the server repeats or refuses them. After a new login, askForNews fetches what was missed; until
 * that has come, live lines are left to it and requests for older pages are put off. chatBegin
 * counts the lines that the server has, from the newest back, and tells where the next older page
 * starts.
 */
#include "game/model/chat/ChatMgr.h"
#include "engine/base/find.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/chat/ChatCmd.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/chat/ChatLogic.h"
#include "proto/globalcmd.h"
#include <ranges>

namespace
{
// Also the sign of a gap: a full page without any known line may have left others out.
constexpr int AfterSilence = 30; // lines

bool isListed(ChatType channel)
{
    return channel == COUNTRY_CHAT || channel == UNION_CHAT;
}

bool isForeign(const ChatMessage &line)
{
    const std::int64_t own = allianceBaseMgr().GetAllianceID();
    // Without an alliance, each line of the alliance channel is foreign.
    return line.chatType == UNION_CHAT && (!own || line.allianceID != own);
}

bool isWanted(const ChatMessage &line)
{
    // Only the exact setting "off" hides system lines; with another value they show.
    return line.chatFormal != ChatFormal::RequestSlave_CHAT &&
           (!line.isSystem() || preferences().text("SysChat_setting") != "off");
}

bool repeats(const ChatMessage &later, const ChatMessage &earlier)
{
    // Strictly later, so a line never repeats itself. A time that cannot be read counts as earlier
    // than one that can.
    return ChatLogic::areOnePacket(later, earlier) &&
           convertToSecondByTimeStr(earlier.sendTime) < convertToSecondByTimeStr(later.sendTime);
}

// The player's own line bears the time at which he spoke; the server keeps the one at which it heard him. A
// phone's clock may be a second ahead.
bool isSame(const ChatMessage &kept, const ChatMessage &line)
{
    // With the echo at 12:00:05, a line that the server heard at 12:00:04 still matches, one at
    // 12:00:03 does not. Without this bound, saying the same words twice could match the wrong
    // line.
    const auto isHeardLater = [&] {
        return convertToSecondByTimeStr(kept.sendTime).value_or(0) <=
               convertToSecondByTimeStr(line.sendTime).value_or(0) + 1;
    };
    const bool isOwn = line.playerID == playerMgr().GetPlayerid();
    return kept.playerID == line.playerID &&
           (kept.sendTime == line.sendTime || (isOwn && kept.content == line.content && isHeardLater()));
}

bool isAmong(const auto &lines, const ChatMessage &line)
{
    return std::ranges::any_of(lines, [&](const ChatMessage &kept) {
        return isSame(kept, line) || ChatLogic::areOnePacket(kept, line);
    });
}

void makeReadable(ChatMessage &line)
{
    line.name = filterEmoji(line.name);
    putIntoWords(line);
}
}

// Answers about history are not registered here. They come back through the Question given to
// sendChatCache.
ChatMgr::ChatMgr()
{
    on(CMD_GAME_CHAT, STC_USER_CHAT_BACK, &ChatMgr::SendChatMsgRsp);
    on(CMD_GAME_CHAT, STC_USER_CHATBAN, &ChatMgr::ChatBanRsp);
    on(CMD_STORE_HOUSE, STC_SHARE_BATTLE_BACK, &ChatMgr::reqBattleShareRsp);
    on(CMD_STORE_HOUSE, STC_GET_BATTLETIME_BACK, &ChatMgr::reqBattleShareNumRsp);
}

void ChatMgr::Refresh()
{
    kingdom = alliance = {};
    ChatBan.reset();
    unconfirmed.clear();
    shareNum = 0;
    draft.clear();
}

// With another alliance its channel begins anew. News that the player has switched off meanwhile go for good.
ChatMgr::Channel &ChatMgr::channelOf(ChatType type)
{
    if (type != UNION_CHAT) {
        // Filtered at each access, so a change of the setting takes effect without an event of its
        // own.
        std::erase_if(kingdom.chatList, std::not_fn(isWanted));
        return kingdom;
    }
    const std::int64_t own = allianceBaseMgr().GetAllianceID();
    // isAsking survives because a page asked for earlier may still be on its way, and newest so
    // that line numbers go on rising. The lines and their count belong to the old alliance and go.
    if (alliance.allianceID != own)
        alliance = {.isAsking = alliance.isAsking, .newest = alliance.newest, .allianceID = own};
    return alliance;
}

bool ChatMgr::isAnnouncedAgain(const ChatMessage &redPacket) const
{
    return std::ranges::any_of(alliance.chatList,
                               [&](const ChatMessage &line) { return repeats(line, redPacket); });
}

// --- New lines

bool ChatMgr::SendChatMsg(ChatType type, const std::string &content)
{
    const ChatMessage line = ChatCmd::ownLine(type, content, ChatFormal::Normal_CHAT, 0);
    // Nothing is shown or remembered if the line is down, so the caller can keep the text.
    if (!ChatCmd::sendChatInfo(line))
        return false;
    AddChat(line, true);
    // AddChat has to run first: it gives the line its number, and this copy needs it for
    // confirmsEcho to find the shown line again.
    unconfirmed.push_back(linesOf(type).back());
    return true;
}

void ChatMgr::SendChatMsgRsp(CommandMessage &body)
{
    auto line = ChatCmd::readChatInfo(body);
    if (!line) { // refused
        // A refusal does not say which line it means, so the oldest that still waits is taken.
        if (!unconfirmed.empty())
            unconfirmed.pop_front();
        return;
    }
    raiseBanner(*line);
    if (!isListed(line->channel()))
        return;
    if (isForeign(*line)) { // such as the news of the player's own removal
        makeReadable(*line);
        // The line is told without ever having been stored. The pointer is good only during the
        // dispatch.
        return dispatchModuleEvent({OperateType::REMOVE, &*line});
    }
    if (isBehind(channelOf(line->channel())))
        return; // the news bring it, behind what was said before
    // Counted before the filter, because the server counts lines that the player does not want to
    // see, too. Left out, the next older page would start too near and bring known lines.
    ++channelOf(line->channel()).chatBegin;
    if (!confirmsEcho(*line) && isWanted(*line))
        AddChat(*line, false);
}

bool ChatMgr::confirmsEcho(const ChatMessage &line)
{
    const auto echo = std::ranges::find_if(unconfirmed, [&](const ChatMessage &said) {
        return isSame(said, line) && said.messageId == line.messageId && said.chatType == line.chatType &&
               said.content == line.content;
    });
    if (echo == unconfirmed.end())
        return false;
    // Taken before the erase, which ends the iterator.
    const std::int64_t number = echo->number;
    unconfirmed.erase(echo);
    const ChatMessage *kept = findBy(linesOf(line.channel()), number, &ChatMessage::number);
    if (kept) // too much news may have cleared the list
        dispatchModuleEvent({OperateType::UPDATE, kept});
    // False if the echo is no longer in the list. The caller then adds the line like anyone
    // else's.
    return kept;
}

// --- What was said while the line was down

// From each new login until the news have come. A server that keeps none is waited for no longer than this.
bool ChatMgr::isBehind(const Channel &channel)
{
    constexpr double Patience = 30; // seconds
    const double login = global().lastLogin;
    // With a login at 100 and a channel last whole at 90, it is behind until news set whole anew,
    // or until 130 at the latest.
    return channel.whole < login && scheduler().now() < login + Patience;
}

void ChatMgr::askForNews(ChatType type)
{
    constexpr int AtStart = 10;
    if (Channel &channel = channelOf(type); channel.chatList.empty()) {
        // Set before the request: otherwise askForPage would find the channel behind and only note
        // the wish, for news that nobody has asked for.
        channel.whole = scheduler().now();
        channel.chatBegin = 0; // what he has switched off was counted, too
        return GetChatCache(type, 0, AtStart);
    }
    // lastSaid is fixed when the question goes out. What the player says afterwards has a higher
    // number and is not sent a second time by newsArrived.
    ChatCmd::sendChatCache(type, 0, AfterSilence, allianceBaseMgr().GetAllianceID(),
                           {.answered =
                                [=, this, lastSaid = channelOf(type).newest](CommandMessage &body) {
                                    newsArrived(type, lastSaid, ChatCmd::readGetChatCache(body).cacheList);
                                },
                            .isAskedAnew = true});
}

void ChatMgr::newsArrived(ChatType type, std::int64_t lastSaid, const std::vector<ChatMessage> &newest)
{
    Channel &channel = channelOf(type);
    channel.whole = scheduler().now();
    // Searches from the newest line back to the last one already held, and base() is the place
    // just behind it. If A and B of A B C D are known, C and D are added. Unconfirmed echoes do
    // not count as known, since the server may have heard them only after lines that are still
    // missing here.
    const auto known = std::find_if(newest.rbegin(), newest.rend(), [&](const ChatMessage &line) {
        return isAmong(channel.chatList, line) && !isAmong(unconfirmed, line);
    });
    // Keeping the old lines would hide the gap between them and this page. A page with fewer than
    // 30 lines has no such gap.
    if (known == newest.rend() && std::ssize(newest) == AfterSilence) { // too much for one page
        channel.chatList.clear();
        channel.chatBegin = 0;
    }
    for (auto line = known.base(); line != newest.end(); ++line) {
        ++channel.chatBegin;
        // confirmsEcho comes before AddChat, or the player's own line would appear twice.
        if (!isForeign(*line) && !confirmsEcho(*line) && isWanted(*line))
            AddChat(*line, false);
    }
    // What the player said before the line fell has reached nobody.
    for (const ChatMessage &line : unconfirmed)
        if (line.channel() == type && line.number <= lastSaid)
            ChatCmd::sendChatInfo(line);
    // Now that chatBegin counts the missed lines, the page that askForPage put off starts at the
    // right place.
    if (channel.wanted)
        askForPage(type, channel.wanted);
}

void ChatMgr::AddChat(ChatMessage line, bool isEcho)
{
    Channel &channel = channelOf(line.channel());
    makeReadable(line);
    // A red packet that is announced again moves to the end instead of standing there twice.
    std::erase_if(channel.chatList, [&](const ChatMessage &kept) { return repeats(line, kept); });
    line.number = ++channel.newest;
    channel.chatList.push_back(line);
    if (channel.chatList.size() > Kept) {
        channel.chatList.erase(channel.chatList.begin(), channel.chatList.end() - Kept);
        // The server does not count an echo yet. If Kept were 100, the count would be 99 after an
        // echo and 100 after a heard line; the echo's confirmation adds the missing one.
        channel.chatBegin = int(Kept) - isEcho;
    }
    dispatchModuleEvent({OperateType::ADD, &line, isEcho});
}

void ChatMgr::raiseBanner(const ChatMessage &line)
{
    if (const auto banner = bannerOf(line))
        banners.tell(*banner);
    // News of a winner while no king is known means that the titles here are out of date, so they
    // are asked for.
    if (line.chatType == MARQUEE_CHAT && line.is(Chat_Throne_Winner) && !throneWarMgr().getThroneKingID())
        throneWarMgr().ReqThroneWarTitleList();
}

// --- Older lines

void ChatMgr::GetChatCache(ChatType type, int begin, int count)
{
    Channel &channel = channelOf(type);
    if (channel.isAsking)
        return;
    // begin is how many of the newest lines the view has already. With 25 kept, begin 20 and count
    // 10, the 5 oldest are told from here and 5 more are asked for. A begin beyond the list gives
    // 0 instead of a negative number.
    const int held = std::max(0, int(channel.chatList.size()) - begin);
    const auto end = channel.chatList.begin() + held;
    // Handed over as a copy, so a listener that changes the list does not disturb the telling.
    tellOlder({end - std::min(held, count), end});
    if (held < count)
        askForPage(type, count - held);
}

// Older lines are counted from the newest, so what was said while the line was down comes first.
void ChatMgr::askForPage(ChatType type, int count)
{
    Channel &channel = channelOf(type);
    // A wish that cannot be met yet is remembered here, and newsArrived takes it up. Otherwise it
    // is cleared, so that it is not asked twice.
    channel.wanted = isBehind(channel) ? count : 0;
    if (channel.wanted)
        return;
    channel.isAsking = true;
    ChatCmd::sendChatCache(type, channel.chatBegin, count, allianceBaseMgr().GetAllianceID(),
                           {.answered =
                                [=, this, begin = channel.chatBegin](CommandMessage &body) {
                                    // Released before the page is told, so a listener may ask for
                                    // the next one at once. The channel is looked up anew, as the
                                    // alliance may have changed since.
                                    channelOf(type).isAsking = false;
                                    GetChatCacheRsp(type, begin, ChatCmd::readGetChatCache(body).cacheList);
                                },
                            .lost =
                                [=, this] {
                                    channelOf(type).isAsking = false;
                                    // The wish is kept for the news after the next login, which
                                    // ask for the page again.
                                    channelOf(type).wanted = count;
                                },
                            .isAskedAnew = true});
}

void ChatMgr::tellOlder(const std::vector<ChatMessage> &lines)
{
    // Newest first: a view that puts each line on top ends up with them in the right order.
    for (const ChatMessage &line : std::views::reverse(lines))
        dispatchModuleEvent({OperateType::INSERT, &line});
}

void ChatMgr::GetChatCacheRsp(ChatType type, int begin, std::vector<ChatMessage> page)
{
    // Asked from 10, a page of 10 moves the count to 20, even if 2 live lines have raised it to 12
    // meanwhile. If the server answered before it heard those 2, the next page overlaps by 2
    // lines, which the filter below removes.
    Channel &channel = channelOf(type);
    // What was said while the page was on its way has pushed known lines into it.
    channel.chatBegin = std::max(channel.chatBegin, begin + int(page.size()));
    // Filtered only after counting, as chatBegin must include lines that are not shown.
    std::erase_if(page, [&](const ChatMessage &line) {
        return isForeign(line) || !isWanted(line) || isAmong(channel.chatList, line);
    });
    putInFront(channel, std::move(page));
    // Sent even when nothing was left to insert, so that a view learns that the asking is over.
    dispatchModuleEvent();
}

void ChatMgr::putInFront(Channel &channel, std::vector<ChatMessage> older)
{
    std::int64_t number = channel.chatList.empty() ? channel.newest + 1 : channel.chatList.front().number;
    number -= std::ssize(older);
    for (ChatMessage &line : older) {
        makeReadable(line);
        line.number = number++;
    }
    channel.chatList.insert(channel.chatList.begin(), older.begin(), older.end());
    tellOlder(older);
}

// --- Bans and shared reports

void ChatMgr::ChatBanRsp(CommandMessage &body)
{
    if (const auto ban = ChatCmd::readChatBanInfo(body)) {
        ChatBan = ban;
        unconfirmed.clear(); // what he said goes to nobody, also after the next drop
        gViewEvent().dispatch(event_chat_ban);
    }
}

void ChatMgr::sendBattleShare(ChatType type, const std::string &content, std::int64_t mailID)
{
    // No echo is shown for a shared report, and it does not wait in unconfirmed.
    ChatCmd::sendBattleShareInfo(ChatCmd::ownLine(type, content, ChatFormal::ShareBattle, mailID));
}

void ChatMgr::reqBattleShareRsp(CommandMessage &body)
{
    if (body.ReadInt() == 1)
        screens().showTip(i18n("tip_share_success"));
}

void ChatMgr::sendBattleShareNum()
{
    ChatCmd::sendBattleShareNum();
}

void ChatMgr::reqBattleShareNumRsp(CommandMessage &body)
{
    // Stored before the event, so listeners already read the new number.
    shareNum = int(body.ReadInt());
    gViewEvent().dispatch(event_mail_share_num_back);
}
