/*
 * Lets the player send a battle report to the kingdom's or his alliance's channel. The words are
 * composed once, when the window is made, and go to chatMgr with the mail's ID. Two check boxes
 * choose the channel and the remaining shares are counted down by the manager, whose event
 * refreshes the number.
 */
#include "game/screens/chat/MailBattleShareLayer.h"
#include "game/core/constants/rules.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/chat/chatTyping.h"
#include "game/ui/UnlockTip.h"

namespace
{
std::string wordsAbout(const BattleReport &report)
{
    const std::string rival = report.rivalName();
    // A report without a rival's name gets words that tell of neither victory nor defeat.
    const char *key = rival.empty() ? "mail_battle_share"
                      : report.win  ? "mail_battle_share_tip_1"
                                    : "mail_battle_share_tip_2";
    return i18n(key, {{"name", playerMgr().GetName()}, {"pname", rival}});
}

// One who has none is told so.
bool hasAlliance()
{
    const bool known = allianceBaseMgr().GetAllianceInfo();
    if (!known)
        popUnlockTip(i18n("tip_no_alliance_join"));
    return known;
}
}

MailBattleShareLayer::MailBattleShareLayer(const BattleReport &report)
    : WindowBase({.title = i18n("share"), .wType = WindowType::Custom, .Cheight = 300}),
      mailID(report.mailID),
      content(wordsAbout(report))
{
    load("share_battle_report.csb");
    btn_world->onChange([this](bool) { btn_alliance->setChecked(false); });
    // Without an alliance the box clears itself, and the kingdom's keeps its state; with one, the
    // kingdom's is cleared. So the two are not ticked together.
    btn_alliance->onChange([this](bool) { (hasAlliance() ? btn_world : btn_alliance)->setChecked(false); });
    btn_share->onTap([this] { share(); });
    gViewEvent().on(this, event_mail_share_num_back, [this] { showCount(); });
    showCount();
}

void MailBattleShareLayer::showCount()
{
    lab_count->setText(outOf(chatMgr().getShareNum(), max_share_num));
}

void MailBattleShareLayer::share()
{
    // Both boxes can be empty, so a choice is asked for before the remaining shares are looked at.
    if (!btn_world->isChecked() && !btn_alliance->isChecked())
        return refuseLine("mail_battle_share_err");
    if (chatMgr().getShareNum() <= 0)
        return refuseLine("tip_errdefine_88006");
    // Asked again, because the alliance may have been lost since the box was ticked. The window
    // then stays open for another choice.
    if (btn_alliance->isChecked() && !hasAlliance())
        return;
    chatMgr().sendBattleShare(btn_alliance->isChecked() ? UNION_CHAT : COUNTRY_CHAT, content, mailID);
    closeWindow();
}
