#pragma once
#include "game/core/Manager.h"
#include "game/core/ModuleEvent.h"
#include "game/core/constants/chat.h"
#include "game/core/net/CmdPB.h"
#include <deque>
#include <map>
#include <string>
#include <vector>

// event_chat_message_translate_refresh
struct Translation {
    std::string text, realContent; // realContent is what was asked
};

// A line of chat, as the server sent it.
struct ChatMessage {
    ChatType chatType = COUNTRY_CHAT;
    ChatFormal chatFormal = ChatFormal::Normal_CHAT;
    int messageId = 0; // a ChatCate, if the line isn't just talk
    std::int64_t playerID = 0;
    std::string name, content, sendTime;
    int vipLevel = 0;
    bool vipActivation = false;
    std::string allianceName;
    int alliancePost = 0;
    std::int64_t allianceID = 0;
    int icon = 0, bubbleID = 0;
};

struct ChatChange {
    OperateType type = OperateType::CHANGE;
    const ChatMessage *msg = nullptr; // that was added, while the event lasts
};

// What players say to each other.
class ChatMgr : public Manager, public CmdHandler, public ModuleEvent<ChatChange>
{
public:
    ChatMgr();
    void Refresh() override
    {
        chatList.clear();
        draft.clear();
    }

    // Words that the chat's page finds in its field when it opens next, such as a place on the map.
    void setDraft(std::string text) { draft = std::move(text); }
    std::string takeDraft() { return std::exchange(draft, {}); }

    // The latest lines of a channel, without as many as are known already.
    void GetChatCache(ChatType, int known, int count);
    // Has a text put into the player's language. Nothing comes when the service can't.
    void requestTranslate(const std::string &text);

    // Oldest first: of the kingdom, with the system's own lines, and of the player's alliance.
    const std::deque<ChatMessage> &GetWorldChat() { return chatList[COUNTRY_CHAT]; }
    std::vector<ChatMessage> GetAllianceChat() const;

private:
    void SendChatMsgRsp(CommandMessage &);
    void GetChatCacheRsp(CommandMessage &);

    std::map<ChatType, std::deque<ChatMessage>> chatList; // by channel
    std::string draft;
};

ChatMgr &chatMgr();
