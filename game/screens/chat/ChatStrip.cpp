/*
 * Keeps one line of text in step with the newest message of a channel and opens the chat when
 * tapped. Changes from chatMgr, a changed blacklist and the return to the root page lead to
 * setContentByChannel, which picks the message and has setChatContent write it anew. The envelope
 * for the alliance is separate: updateLastChatData shows it, while openChat and the loss of the
 * alliance hide it.
 */
#include "game/screens/chat/ChatStrip.h"
#include "engine/draw/Pictures.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/chat/ExpressionDefine.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/chat/ChatController.h"
#include "game/screens/chat/bubbles/bubbleLooks.h"
#include "game/screens/chat/chatPages.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

namespace
{
constexpr double BadgeHeight = 22, EmoticonHeight = 28;

// The newest line whose sender the player wants to hear. The kingdom's news are nobody's words.
const ChatMessage *newest(const ChatMgr::Lines &lines)
{
    // Goes from the newest back to the first line that may be shown; null if there is none. The
    // pointer leads into the manager's own lines, so it is for use at once and not for keeping.
    for (auto line = lines.rbegin(); line != lines.rend(); ++line)
        if (line->isSystem() || !commentMgr().CheckInBlackList(line->playerID))
            return &*line;
    return nullptr;
}

bool isChatOpen()
{
    // There may be no navigation controller yet; the chat then counts as closed.
    return gNavigationController() && gNavigationController()->getLayerIsOpend(ChatChannelPage.name);
}

bool isOwnRemoval(const ChatMessage &message)
{
    // The second entry holds the ID of the player concerned, so the size is tested before it is
    // read.
    return message.is(Chat_Qut) && message.table_content.size() > 1 &&
           message.table_content[1] == std::to_string(playerMgr().GetPlayerid());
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
    // The moves add up to zero (10 - 10 + 5 - 5), so the envelope doesn't drift however often this
    // repeats.
    img_allianceTip->run(forever(sequence(moveBy(0.2, {0, 10}), moveBy(0.2, {0, -10}), moveBy(0.2, {0, 5}),
                                          moveBy(0.2, {0, -5}), wait(3))));
    chatMgr().addModuleEventListener(this, [this](const ChatChange &change) { updateLastChatData(change); });
    gViewEvent().on(this, event_chat_switch_change,
                    [this] { channel = COUNTRY_CHAT; }); // the chat has closed
    gViewEvent().on(this, event_Delete_Blacklist_Mail_Back, [this] { setContentByChannel(); });
    gViewEvent().on(this, event_navigation_controller_pop_to_root, [this] {
        if (showsNews) // he may come from the settings, where he has switched them off
            setContentByChannel();
    });
    gViewEvent().on(this, {event_beremove_alliance, event_bedismiss_alliance, event_alliance_quit_success},
                    [this] { showAllianceChat(false); });
    setContentByChannel();
}

void ChatStrip::openChat(ChatType wanted)
{
    // A player who still bears the default name gets the window to change it instead of the chat,
    // and nothing else happens, so the envelope stays.
    if (bearsDefaultName())
        return make<ChangeNameWindow>()->open();
    // Hidden before the alliance is looked up, so that it also goes when the tap leads to the
    // alliance page instead.
    showAllianceChat(false);
    if (wanted == UNION_CHAT && !allianceBaseMgr().GetAllianceID())
        return jumpToAlliance();
    channel = wanted;
    setContentByChannel();
    // The strip follows the wanted channel even if the chat is already open; just the second
    // opening is left out.
    if (!isChatOpen())
        openPage(ChatChannelPage, wanted);
}

void ChatStrip::setContentByChannel()
{
    setChatContent(newest(chatMgr().linesOf(channel)));
}

void ChatStrip::updateLastChatData(const ChatChange &change)
{
    if (change.msg && change.msg->chatType == UNION_CHAT) {
        const std::int64_t alliance = allianceBaseMgr().GetAllianceID();
        // Tested first: word of the player's own removal must not bring up the envelope for an
        // alliance he has left. After that, a line shows it if the chat is closed, the line
        // belongs to his present alliance and its sender isn't blocked.
        if (!alliance || isOwnRemoval(*change.msg))
            showAllianceChat(false);
        else if (!isChatOpen() && change.msg->allianceID == alliance &&
                 !commentMgr().CheckInBlackList(change.msg->playerID))
            showAllianceChat(true);
    }
    // From a tap on the envelope until the chat closes, channel is the alliance's, and new lines
    // leave the text as it is.
    if (channel == COUNTRY_CHAT)
        setContentByChannel();
}

void ChatStrip::showAllianceChat(bool shown)
{
    img_allianceChat->setVisible(shown);
}

void ChatStrip::setChatContent(const ChatMessage *message)
{
    text->clear();
    // Set before the return below, so that an empty channel clears it, too.
    showsNews = message && message->isSystem();
    if (!message)
        return;
    const PicturePtr badge = message->isSystem() ? nullptr : vipBadgeOf(*message);
    if (badge)
        text->add(badge, BadgeHeight).add(" ", "section");
    // The title of an office takes the place of the sender's name; null means that he has none to
    // show.
    const char *official = officialNameOf(*message);
    text->add(labelled(official ? i18n(official) : message->name), "section");
    // The special kinds come first, since their content isn't meant to be read as it stands. An
    // emoticon travels as plain content and is known by that alone, so it is looked for just
    // before ordinary text.
    if (message->is(Voice_chat))
        text->add("[" + i18n("audio_message") + "]", "number");
    else if (message->is(Chat_Declare_War))
        text->add(i18n("massHelpMessage"), "number");
    else if (message->isRedPacket())
        text->add(i18n("lab_click_get_red"), "number");
    else if (const auto emoticon = ExpressionDefine::find(message->content))
        text->add(pictures().get(ExpressionDefine::picture(*emoticon)), EmoticonHeight);
    else
        text->add(message->content, "number");
}
