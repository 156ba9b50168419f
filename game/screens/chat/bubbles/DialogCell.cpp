/*
 * Builds a chat row around the bubble that makeChatBubble picks, and fits the row's height to it.
 * The constructor loads the layout first, then hangs the bubble in it, fills in the speaker and
 * starts the running time. DialogOwnCell adds the wheel. DialogOtherCell adds profile and
 * translation, which may wait for an event in subscriptions that onCleanup ends.
 */
#include "game/screens/chat/bubbles/DialogCell.h"
#include "engine/anim/Armature.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/chat/bubbles/bubbleLooks.h"
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/ui/widgets/Countdown.h"
#include <algorithm>

DialogCell::DialogCell(const ChatMessage &line, bool own, PlayAudioView &voices)
    : line(line), bubble(makeChatBubble(line, own, voices)), own(own)
{
    UseCSBFile(own ? "dui_hua_kuang_own.csb" : "dui_hua_kuang.csb");
    bubble->setAnchor(0, 0);
    panel_bk->addChild(bubble);
    fit();
    setBaseMessage();
    followTime();
    playSkin();
}

// The row grows and shrinks at its foot.
void DialogCell::fit()
{
    bubble->fit();
    // A bubble of 140 in a panel of 100 gives 40: it hangs 40 below the panel, the layout moves up
    // by 40 and the row is 40 higher than the layout. Panel and layout keep their sizes, so a
    // later call starts from the same base.
    const double more = bubble->height() - panel_bk->height();
    bubble->setPosition(0, -more);
    Node &layout = *children().front();
    layout.setPosition(0, more);
    setSize(width(), layout.height() + more);
}

void DialogCell::setBaseMessage()
{
    if (const char *name = officialNameOf(line))
        showOfficial(name);
    else
        showPlayer();
    // Measures the name and looks for the badges, so it comes after they are set.
    closeUpSpeaker();
}

void DialogCell::showOfficial(const char *key)
{
    lab_name->setText(i18n(key));
    portrait->setPictures("goods_purple.png", "icon_npc.png");
}

void DialogCell::showPlayer()
{
    const bool amongAllies = line.chatType == UNION_CHAT;
    lab_name->setText(amongAllies || line.allianceID <= 0
                          ? line.name
                          : i18n("chat_name", {{"aname", line.allianceName}, {"pname", line.name}}));
    const std::string face = PlayerLT::GetIcon(line.icon);
    portrait->setPictures(PlayerLT::GetIconBg(line.icon), face.empty() ? "icon_npc.png" : face);
    img_vip->setPicture(vipBadgeOf(line));
    if (amongAllies)
        img_pos->setPicture(DescriptionLT::GetIcon(line.alliancePost));
}

// Post, VIP level and name stand together, next to the portrait.
void DialogCell::closeUpSpeaker()
{
    constexpr double Gap = 4;
    // The label shrinks to its words, with 1 to spare, but doesn't grow beyond its present width.
    lab_name->setSize(std::min(lab_name->width(), lab_name->layout().size().width + 1), lab_name->height());
    std::vector<Node *> parts;
    for (Sprite *badge : {&*img_pos, &*img_vip})
        if (badge->picture())
            parts.push_back(badge);
    parts.push_back(&*lab_name);
    if (own)
        std::ranges::reverse(parts);
    // An own row in a left-to-right language fills from the right, beginning with the name, so it
    // still reads post, VIP, name. In a panel of 300, with a name of 80 and badges of 40, the
    // right edges are at 300, 216 and 172.
    const bool fromRight = own != layouts().isRightToLeft();
    double taken = 0;
    for (Node *part : parts) {
        part->setAnchor(fromRight, 0.5);
        part->setPosition(fromRight ? panel_speaker->width() - taken : taken, panel_speaker->height() / 2);
        taken += part->width() + Gap;
    }
}

void DialogCell::followTime()
{
    // A time that can't be read counts as 0 and so looks very old. Under a minute nothing is
    // shown.
    follow(*labshowTime, [sent = convertToSecondByTimeStr(line.sendTime).value_or(0)] {
        const std::int64_t age = activityMgr().getServerTimeSeconds() - sent;
        return age < ONE_MINUTE_SEC ? "" : convertTimeToTimeBeforeString(age);
    });
}

void DialogCell::playSkin()
{
    const BubbleSkin &skin = skinOf(line);
    if (!skin.diaAnimeName)
        return;
    auto animation = make<Armature>(skin.diaAnimeName);
    animation->setPosition(portrait->parent()->size().center() + (own ? skin.ownDiaPos : skin.diaPos));
    animation->play();
    portrait->parent()->addChild(std::move(animation));
}

DialogOwnCell::DialogOwnCell(const ChatMessage &line, PlayAudioView &voices, bool cacheValue)
    : DialogCell(line, true, voices)
{
    if (!cacheValue)
        return;
    Node &wheel = part("img_quanquan");
    wheel.setVisible(true);
    wheel.run(forever(rotateBy(1, 300)));
}

void DialogOwnCell::setQuanquanRemove()
{
    Node &wheel = part("img_quanquan");
    wheel.setVisible(false);
    wheel.stopActions();
}

DialogOtherCell::DialogOtherCell(const ChatMessage &line, PlayAudioView &voices,
                                 std::function<void(const DialogCell &)> resized)
    : DialogCell(line, false, voices), resized(std::move(resized))
{
    if (!line.isSystem() && !line.isAllianceNotice())
        part<Button>("btn_info").onTap([this] { infoCallBack(); });
    Button &translate = part<Button>("btn_translate");
    translate.setVisible(bubble->translatable());
    translate.onTap([this] { Translate(); });
    if (bubble->translatable())
        said = bubble->translatable()->text();
}

// Each tap swaps between the original and the translation. A placeholder stands in the bubble
// until the answer comes. Going back ends the subscription, so that a late answer can't replace
// the original.
void DialogOtherCell::Translate()
{
    translated = !translated;
    say(translated ? i18n("chat_translate") : said);
    if (!translated)
        return translation.end();
    translation = gViewEvent().on(event_chat_message_translate_refresh, [this](const Translation &ret) {
        // The answer is matched by its original words, so one that was meant for other words is
        // ignored.
        if (ret.realContent == said)
            say(ret.text);
    });
    chatMgr().requestTranslate(said);
}

// Needs a bubble with translatable words. Translate is the one caller, and its button is hidden
// when there are none.
void DialogOtherCell::say(const std::string &words)
{
    bubble->translatable()->setText(words);
    fit();
    resized(*this);
}

void DialogOtherCell::infoCallBack()
{
    const PlayerInfoWindow::About speaker{.oplayerID = line.playerID, .oplayeName = line.name};
    rankingMgr().ReqRankingList(RL_HallOfFameRank); // his profile shows his place
    if (otherMgr().GetPlayerData(line.playerID))
        return make<PlayerInfoWindow>(speaker)->open();
    // Without the speaker's data the window waits for a change of type CHANGE about him; news of
    // other players is passed over.
    profile = otherMgr().addModuleEventListener([this, speaker](const PlayerChange &change) {
        if (change.type != OperateType::CHANGE || change.PlayerID != speaker.oplayerID)
            return;
        profile.end();
        make<PlayerInfoWindow>(speaker)->open();
    });
}

void DialogOtherCell::onCleanup()
{
    // Both callbacks use this cell, so they mustn't outlast it.
    translation.end();
    profile.end();
}
