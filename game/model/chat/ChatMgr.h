#pragma once
#include "engine/time/Scheduler.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/chat/chatTexts.h"
#include <deque>
#include <optional>
#include <string>
#include <vector>

struct Translation {
    std::string text, realContent; // realContent is what was asked
};
inline constexpr ViewEvent<Translation> event_chat_message_translate_refresh;

// ADD: a new line. INSERT: an older one, the newest of them first. UPDATE: the server has confirmed this line
// of the player's. CHANGE: a page of older lines has come. REMOVE: a line of an alliance that isn't the
// player's; it isn't kept.
struct ChatChange {
    OperateType type = OperateType::CHANGE;
    const ChatMessage *msg = nullptr; // while the event lasts
    bool cacheValue = false;          // the player's own, which the server hasn't confirmed yet
};

inline constexpr ViewEvent<> event_chat_ban, event_mail_share_num_back;

// What players say to each other, in the kingdom's channel and in their alliance's.
class ChatMgr : public Manager, public CmdHandler, public ModuleEvent<ChatChange>
{
public:
    using Lines = std::deque<ChatMessage>;
    // Of each channel. What new lines push out can be had from the server again.
    static constexpr std::size_t Kept = 300;

    ChatMgr();
    void Refresh() override;

    // Oldest first: of the kingdom, with the system's own lines, and of the player's alliance.
    const Lines &linesOf(ChatType type) { return channelOf(type).chatList; }
    // A red packet that was announced once more counts only where it stands last.
    bool isAnnouncedAgain(const ChatMessage &redPacket) const;
    // event_chat_ban
    const std::optional<ChatBanNotice> &GetChatBan() const { return ChatBan; }

    // The line is there at once. False while the connection is down: it is neither sent nor there.
    bool SendChatMsg(ChatType, const std::string &content);
    // Older lines for one who shows the newest `begin`: those that are kept, then the server's.
    void GetChatCache(ChatType, int begin, int count);
    // The newest lines: at the start of a game, and when the line was down.
    void askForNews(ChatType);
    // Has a text put into the player's language. Nothing comes when the service can't.
    void requestTranslate(const std::string &text);

    void sendBattleShare(ChatType, const std::string &content, std::int64_t mailID);
    // How many reports the player may still share today: event_mail_share_num_back.
    void sendBattleShareNum();
    int getShareNum() const { return shareNum; }

    // Words that the chat's page finds in its field when it opens next, such as a place on the map.
    void setDraft(std::string text) { draft = std::move(text); }
    std::string takeDraft() { return std::exchange(draft, {}); }

    Listeners<Banner> banners;

    // Came with the game's design; nothing depends on it today.
    const Lines &GetWorldChat() const { return kingdom.chatList; }
    const Lines &GetAllianceChat() { return channelOf(UNION_CHAT).chatList; }

private:
    struct Channel {
        Lines chatList;
        int chatBegin = 0;                // how many of the server's lines have come, kept or not
        bool isAsking = false;            // for a page of them
        int wanted = 0;                   // older lines, once the news have come
        double whole = scheduler().now(); // nothing said until then is missing
        std::int64_t newest = 0;          // a line's number
        std::int64_t allianceID = 0;
    };
    Channel &channelOf(ChatType);
    static bool isBehind(const Channel &);
    void AddChat(ChatMessage, bool isEcho);
    bool confirmsEcho(const ChatMessage &);
    void newsArrived(ChatType, std::int64_t lastSaid, const std::vector<ChatMessage> &newest);
    void tellOlder(const std::vector<ChatMessage> &);
    void askForPage(ChatType, int count);
    void putInFront(Channel &, std::vector<ChatMessage>);
    void raiseBanner(const ChatMessage &);

    void SendChatMsgRsp(CommandMessage &);
    void GetChatCacheRsp(ChatType, int begin, std::vector<ChatMessage> page);
    void ChatBanRsp(CommandMessage &);
    void reqBattleShareRsp(CommandMessage &);
    void reqBattleShareNumRsp(CommandMessage &);

    Channel kingdom, alliance;
    std::deque<ChatMessage> unconfirmed; // what the player has said; the server's echo confirms it
    std::optional<ChatBanNotice> ChatBan;
    int shareNum = 0;
    std::string draft;
};

inline constexpr auto &chatMgr = sharedMgr<ChatMgr>;
