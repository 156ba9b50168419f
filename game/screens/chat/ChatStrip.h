#pragma once
#include "engine/text/RichText.h"
#include "engine/widget/Panel.h"
#include "game/model/chat/ChatMgr.h"
#include "game/ui/widgets/LayoutNode.h"

// The last line of chat over the bottom bar. It leads to the chat; a word from the player's alliance shows
// an envelope, which leads to the alliance's channel.
class ChatStrip : public LayoutNode
{
public:
    ChatStrip();

private:
    void updateLastChatData(const ChatChange &);
    void setContentByChannel();
    void setChatContent(const ChatMessage *);
    void openChat(ChatType);
    void showAllianceChat(bool);

    ChatType channel = COUNTRY_CHAT;
    bool showsNews = false; // of the system
    Ref<RichText> text;
    Part<Panel> pancel_chat_content{this, "pancel_chat_content"}, img_allianceChat{this, "img_allianceChat"};
    Part<Node> line{this, "line"}, img_allianceTip{this, "img_allianceTip"};
};
