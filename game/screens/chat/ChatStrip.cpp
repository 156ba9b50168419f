#include "game/screens/chat/ChatStrip.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

namespace
{
// The newest line whose sender the player wants to hear.
template <class Lines>
const ChatMessage *newest(const Lines &lines)
{
    for (auto line = lines.rbegin(); line != lines.rend(); ++line)
        if (!commentMgr().CheckInBlackList(line->playerID))
            return &*line;
    return nullptr;
}

// "You are no longer with us": it names the player after a comma.
bool isOwnRemoval(const ChatMessage &message)
{
    return message.messageId == int(Chat_Qut) &&
           (message.content + ",").find("," + std::to_string(playerMgr().GetPlayerid()) + ",") !=
               std::string::npos;
}
}

ChatStrip::ChatStrip()
{
    UseCSBFile("main_chat.csb");
    text = make<RichText>();
    text->setAlignment(layouts().isRightToLeft() ? TextAlign::Right : TextAlign::Left);
    text->setWidth(line->width());
    text->setMaxLines(1);
    text->setSize(line->size());
    text->setPosition(line->size().center());
    line->addChild(text);

    pancel_chat_content->onTap([this] { openChat(COUNTRY_CHAT); });
    img_allianceChat->onTap([this] { openChat(UNION_CHAT); });
    img_allianceTip->run(forever(sequence(moveBy(0.2, {0, 10}), moveBy(0.2, {0, -10}), moveBy(0.2, {0, 5}),
                                          moveBy(0.2, {0, -5}), wait(3))));
    chatMgr().addModuleEventListener(this, [this](const ChatChange &change) { updateLastChatData(change); });
    gViewEvent().on(this, event_chat_switch_change, [this](const ChatSwitch &change) {
        chatOpen = change.open;
        channel = COUNTRY_CHAT;
    });
    setContentByChannel();
}

void ChatStrip::openChat(ChatType wanted)
{
    if (bearsDefaultName())
        return make<ChangeNameWindow>()->open();
    channel = wanted;
    setContentByChannel();
    showAllianceChat(false);
    if (chatOpen)
        return;
    if (wanted == UNION_CHAT && !allianceBaseMgr().GetAllianceID())
        return jumpToAlliance();
    openPage("ChatController", int(wanted));
    chatOpen = gNavigationController() && gNavigationController()->getLayerIsOpend("ChatController");
}

void ChatStrip::setContentByChannel()
{
    if (channel == COUNTRY_CHAT)
        return setChatContent(newest(chatMgr().GetWorldChat()));
    const std::vector<ChatMessage> lines = chatMgr().GetAllianceChat();
    setChatContent(newest(lines));
}

void ChatStrip::updateLastChatData(const ChatChange &change)
{
    if (change.msg && change.msg->chatType == UNION_CHAT) {
        const std::int64_t alliance = allianceBaseMgr().GetAllianceID();
        if (!alliance || isOwnRemoval(*change.msg))
            showAllianceChat(false);
        else if (!chatOpen && change.msg->allianceID == alliance)
            showAllianceChat(true);
    }
    const auto &lines = chatMgr().GetWorldChat();
    if (channel != COUNTRY_CHAT || lines.empty())
        return;
    const ChatMessage &last = lines.back();
    if (last.chatType == SYSTEM_MESSAGE_CHAT || !commentMgr().CheckInBlackList(last.playerID))
        setChatContent(&last);
}

void ChatStrip::showAllianceChat(bool shown)
{
    img_allianceChat->setVisible(shown);
}

void ChatStrip::setChatContent(const ChatMessage *message)
{
    text->clear();
    if (!message)
        return;
    const bool isSystem = message->chatType == SYSTEM_MESSAGE_CHAT;
    if (message->vipActivation && !isSystem)
        text->add("VIP " + std::to_string(message->vipLevel) + " ", "section");
    const std::string name = isSystem                                      ? i18n("chat_system")
                             : message->messageId == int(Chat_GameManager) ? i18n("game_master")
                                                                           : message->name;
    text->add(name + ": ", "section");
    text->add(message->messageId == int(Voice_chat) ? "[" + i18n("audio_message") + "]" : message->content,
              "number");
}
