/*
 * Shows one channel of chatMgr at a time as rows in a list. Choosing a channel refills the list
 * from the manager's lines; after that, the manager's changes add, insert or confirm single rows.
 * The member oldest ties this together: it marks how far back lines have been taken, so it decides
 * which inserted lines join the rows and how many lines askForOlder reports as taken. It must be
 * kept right wherever rows come or go.
 */
#include "game/screens/chat/ChatController.h"
#include "engine/tree/Action.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "game/screens/chat/chatRadioLayer.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/pages.h"
#include <limits>

namespace
{
constexpr const char *ChatPictures = "chatModule";
constexpr int LinesAtOnce = 10;
constexpr double Following = 130; // who has scrolled up by less follows the newest lines
// The largest number, so that std::min in rowFor accepts the first line, and askForOlder counts
// none as taken.
constexpr std::int64_t NoneYet = std::numeric_limits<std::int64_t>::max();

// A system line isn't the player's own, even if it bears his ID.
bool isOwn(const ChatMessage &line)
{
    return line.playerID == playerMgr().GetPlayerid() && !line.isSystem();
}

void offerRedPacket()
{
    if (bagMgr().GetCountByOID(Red_Count) > 0)
        make<RedPacketLayer>()->open();
    else
        pushPage(RedAndHomerPage);
}
}

// The pictures loaded here are given back in onCleanup; the two calls belong together.
ChatController::ChatController(ChatType channel) : channel(channel)
{
    setTitle(i18n("chat_title"));
    resLoadMgr().loadUITexturePacker(ChatPictures);
}

void ChatController::viewDidLoad()
{
    load("chat_page.csb");
    // The index of a tab is cast to ChatType, so the order of the titles has to follow the values
    // of that enum.
    tabs->setTitle({i18n("chat_channel_kingdom"), i18n("chat_channel_alliance")},
                   [this](int tab) { chooseChannel(ChatType(tab)); });
    input->setText(chatMgr().takeDraft());
    btn_radio->onTap([] { make<chatRadioLayer>()->open(); });
    btn_redPacket->onTap(offerRedPacket);
    btn_news->onTap([this] { jumpToNewest(); });
    btn_news->run(forever(sequence(moveBy(0.2, {0, 30}), moveBy(0.2, {0, -30}), moveBy(0.2, {0, 20}),
                                   moveBy(0.2, {0, -20}), wait(3))));
    listen();
}

void ChatController::viewDidAppear()
{
    const ChatType wanted = std::exchange(channel, COUNTRY_CHAT);
    // The channel is set to the kingdom's first, so that there is something to fall back on. If
    // the alliance's was wanted without an alliance, chooseChannel returns early and channel still
    // differs from wanted; the kingdom's lines are then shown here. Otherwise chooseChannel has
    // already filled the list.
    chooseChannel(wanted);
    if (channel != wanted)
        showChannel();
}

void ChatController::onCleanup()
{
    voices->stopPlaying();
    resLoadMgr().unloadUITexturePacker(ChatPictures);
    // ChatStrip listens for this and goes back to the kingdom's channel.
    gViewEvent().dispatch(event_chat_switch_change);
}

void ChatController::listen()
{
    list->onEvent([this](ScrollEvent event) {
        if (event == ScrollEvent::Rested && list->offset().y < list->leastOffset().y + 1) // at the top
            askForOlder();
    });
    list->onScroll([this] {
        if (list->fromBottom() < 1)
            btn_news->setVisible(false);
    });
    chatMgr().addModuleEventListener(this, [this](const ChatChange &change) { changed(change); });
    gViewEvent().on(this, {event_bedismiss_alliance, event_beremove_alliance}, [this] { lostAlliance(); });
    gViewEvent().on(this, event_Delete_Blacklist_Mail_Back, [this] { dropBlocked(); });
    gViewEvent().on(this, event_enter_background, [this] { voices->stopPlaying(); });
    gViewEvent().on(this, event_Donate_Sliave_Back, [this] {
        for (std::size_t index = 0; index < list->items().size(); ++index)
            row(index).setData();
    });
}

// --- Channels

void ChatController::chooseChannel(ChatType wanted)
{
    if (wanted == UNION_CHAT && !allianceBaseMgr().GetAllianceID()) {
        // The channel doesn't change, so the tabs are set back to the one whose lines are still
        // shown.
        tabs->switchTab(int(channel), true);
        return pushPage(AllianceCreatePage);
    }
    channel = wanted;
    showChannel();
}

void ChatController::showChannel()
{
    tabs->switchTab(int(channel), true);
    input->setChannel(channel);
    btn_radio->setVisible(channel == COUNTRY_CHAT);
    btn_redPacket->setVisible(channel == UNION_CHAT);
    list->removeAllItems();
    // Reset before the rows are made, because rowFor lowers it with each line it is given.
    oldest = NoneYet;
    const ChatMgr::Lines &lines = chatMgr().linesOf(channel);
    auto line = lines.end();
    // Walks back until ten lines from senders who aren't blocked are found, or the lines end. With
    // three blocked ones among the last 13, it starts 13 lines back. The loop below then goes
    // forward, so that the newest comes last.
    for (int heard = 0; heard < LinesAtOnce && line != lines.begin();)
        heard += !commentMgr().CheckInBlackList((--line)->playerID);
    for (; line != lines.end(); ++line)
        list->addItem(rowFor(*line));
    jumpToNewest();
    if (std::ssize(list->items()) < LinesAtOnce) // one who has just come may know only what was said since
        askForOlder();
}

void ChatController::lostAlliance()
{
    if (channel == UNION_CHAT)
        openPage(AllianceCreatePage);
}

// --- Rows

void ChatController::changed(const ChatChange &change)
{
    if (!change.msg || change.msg->channel() != channel)
        return;
    if (change.type == OperateType::ADD)
        append(*change.msg, change.cacheValue);
    if (change.type == OperateType::INSERT)
        insert(*change.msg);
    if (change.type == OperateType::UPDATE)
        confirm(*change.msg);
}

void ChatController::append(const ChatMessage &line, bool cacheValue)
{
    // Measured before the rows change. Someone who has scrolled up by 100 still follows; at 130 he
    // stays where he is, unless the line is his own.
    const bool follows = isOwn(line) || list->fromBottom() < Following;
    // As in the manager, a red packet stands where it was announced last.
    if (DialogCell *earlier = rowOfPacket(line); earlier && !chatMgr().isAnnouncedAgain(line))
        list->removeItem(*earlier);
    const Ref<DialogCell> added = rowFor(line, cacheValue);
    list->addItem(added);
    dropOldRows(follows);
    if (follows)
        jumpToNewest();
    else if (added)
        btn_news->setVisible(true);
}

// Only what joins the rows. The rest waits in the manager for the next pull: the player may have opened the
// channel anew while it was on its way.
void ChatController::insert(const ChatMessage &line)
{
    const ChatMgr::Lines &lines = chatMgr().linesOf(channel);
    const auto next = std::ranges::upper_bound(lines, line.number, {}, &ChatMessage::number);
    if (next == lines.end() || next->number >= oldest)
        list->addItem(rowFor(line), 0);
}

void ChatController::confirm(const ChatMessage &line)
{
    for (std::size_t index = 0; index < list->items().size(); ++index)
        if (row(index).line.number == line.number)
            row(index).setQuanquanRemove();
}

// Nothing for a line that the player doesn't get to see.
Ref<DialogCell> ChatController::rowFor(const ChatMessage &line, bool cacheValue)
{
    // Lowered before any return, so that a line without a row also counts as taken and isn't asked
    // for again.
    oldest = std::min(oldest, line.number);
    if (line.isRedPacket() && chatMgr().isAnnouncedAgain(line))
        return nullptr;
    if (isOwn(line))
        return make<DialogOwnCell>(line, *voices, cacheValue);
    if (commentMgr().CheckInBlackList(line.playerID) || rowOfPacket(line))
        return nullptr;
    return make<DialogOtherCell>(line, *voices, [this](const DialogCell &row) { makeRoomFor(row); });
}

// Its translation grows upwards: the newest lines stay, unless its beginning would leave the view.
void ChatController::makeRoomFor(const DialogCell &row)
{
    const Vec2 place = list->offset();
    // The lower edge of the row within the view. With a foot at -80, a row 100 high still shows
    // its top 20, while one 50 high is out of sight. The offset is read before arrange() and put
    // back afterwards; a list that moves, or a row out of sight, is just arranged.
    const double foot = row.position().y + place.y;
    const bool isSeen = foot < list->height() && foot + row.height() > 0;
    list->arrange();
    if (!isSeen || list->isMoving())
        return;
    list->setOffset(list->within(place));
    list->reveal({row.position().x, row.position().y, row.width(), row.height()});
}

DialogCell *ChatController::rowOfPacket(const ChatMessage &line) const
{
    for (std::size_t index = 0; index < list->items().size(); ++index)
        if (ChatLogic::areOnePacket(row(index).line, line))
            return &row(index);
    return nullptr;
}

DialogCell &ChatController::row(std::size_t index) const
{
    // The cast isn't checked. It holds because the items added to the list all come from rowFor;
    // anything else put there would break it. The index must be below the number of items.
    return static_cast<DialogCell &>(*list->items()[index]);
}

// Those whom the player has blocked just now. Where one of them has filled the page, older lines take his
// place.
void ChatController::dropBlocked()
{
    // Goes from the end, so that a removal doesn't shift the rows still to be looked at.
    for (std::size_t index = list->items().size(); index-- > 0;)
        if (commentMgr().CheckInBlackList(row(index).line.playerID))
            list->removeItem(row(index));
    // Theirs may be among the older ones, too.
    for (std::int64_t before = NoneYet; std::ssize(list->items()) < LinesAtOnce && oldest < before;) {
        // The loop goes on only if the last request has lowered oldest. If it went from 50 to 40
        // and the rows are still too few, it asks again; if it stayed at 50, because nothing came
        // or the answer is still on its way, the loop ends.
        before = oldest;
        askForOlder();
    }
}

// One who reads older lines keeps them as long as the manager does. A pull brings back what has gone.
void ChatController::dropOldRows(bool follows)
{
    // The channel must hold at least one line here, as front() is read without a test.
    const std::int64_t firstKept = chatMgr().linesOf(channel).front().number;
    while (!list->items().empty() &&
           (row(0).line.number < firstKept || (follows && list->items().size() > MostRows))) {
        // One more than the dropped number, so that the line no longer counts as taken. After row
        // 120 goes, oldest is 121, and a pull can bring 120 back.
        oldest = row(0).line.number + 1;
        list->removeItem(row(0));
    }
    // Lines taken without a row may have left the manager, too; oldest must not point before the
    // first that it keeps.
    oldest = std::max(oldest, firstKept);
}

void ChatController::askForOlder()
{
    const auto taken = std::ranges::count_if(
        chatMgr().linesOf(channel), [this](const ChatMessage &line) { return line.number >= oldest; });
    chatMgr().GetChatCache(channel, int(taken), LinesAtOnce);
}

void ChatController::jumpToNewest()
{
    list->jumpToBottom();
    btn_news->setVisible(false);
}
