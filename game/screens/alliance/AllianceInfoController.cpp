/*
 * Shows one alliance, found by an id that is fixed when the page is made. The record may not be
 * there yet, so refresh draws what is stored and runs again on changes from the alliance manager,
 * and most buttons look the record up when they are tapped. The battle statistics come separately,
 * through a view event, and get their list item when the first matching one arrives.
 */
#include "game/screens/alliance/AllianceInfoController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/allianceTexts.h"
#include "game/screens/alliance/board/AllianceReviewController.h"
#include "game/screens/alliance/members/AllianceMemberController.h"
#include "game/screens/mail/mailPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"

// Only Join and Apply leave the button enabled. The texts fall through in order, so whatever is
// not Applied, Full or Apply reads as joining.
void showEntry(Button &button, const AllianceInfo &alliance)
{
    using enum AllianceLogic::Entry;
    const AllianceLogic::Entry entry = AllianceLogic::entryTo(alliance);
    button.setEnabled(entry == Join || entry == Apply);
    button.setText(entry == Applied ? i18n("already_apply")
                   : entry == Full  ? i18n("already_full")
                   : entry == Apply ? i18n("btn_title_apply")
                                    : i18n("alliance_join"),
                   "button_small");
}

// An id of 0 means the player's own alliance, and the player argument is then ignored in favour of
// the player's own id. fromMe must stay declared before aid and PlayerID, because members are
// initialized in that order and both read it.
AllianceInfoController::AllianceInfoController(std::int64_t id, std::int64_t player)
    : fromMe(id == 0),
      aid(fromMe ? allianceBaseMgr().GetAllianceID() : id),
      PlayerID(fromMe ? playerMgr().GetPlayerid() : player)
{
    setTitle(i18n("alliance_info"));
    allianceExtMgr().RequestAllianceBattleInfo(aid);
}

void AllianceInfoController::loadView()
{
    load("lian_meng_chen_yuan_1.csb");
    btn_mail->setVisible(fromMe);
    // Needs no record, as the application goes by the id alone.
    btn_apply->onTap([this] {
        WaitingView::startWaiting(&*btn_apply);
        allianceBaseMgr().ApplyAlliance(aid);
    });
    onTapWithRecord(*btn_mail, [](const AllianceInfo &alliance) {
        pushPage(MailSendPage, PlayerNo(alliance.presidentID));
    });
    onTapWithRecord(*btn_review,
                    [this](const AllianceInfo &) { openOver<AllianceReviewController>(aid, PlayerID); });
    onTapWithRecord(*btn_member, [this](const AllianceInfo &) {
        openOver<AllianceMemberController>(aid, AllianceMemInfoCell::member_look);
    });
}

// The record is looked up at each tap and not captured, so the action gets the current one;
// without a record the tap does nothing.
void AllianceInfoController::onTapWithRecord(Button &button, std::function<void(const AllianceInfo &)> action)
{
    button.onTap([this, action = std::move(action)] {
        if (const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfoByAIDNoSend(aid))
            action(*alliance);
    });
}

void AllianceInfoController::viewDidLoad()
{
    allianceBaseMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
    // The event is shared by all alliances, so news of another one is dropped here.
    gViewEvent().on(this, event_refresh_alliance_battle_info, [this](const AllianceBattleInfo &info) {
        if (info.aid == aid)
            showStatistics();
    });
    // Draws a record that is already stored at once, before the request for it goes out.
    refresh();
    allianceBaseMgr().ReqAllianceInfoByAID(aid);
}

void AllianceInfoController::refresh()
{
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfoByAIDNoSend(aid);
    if (!alliance)
        return;
    const std::string id = i18n("alliance_ID", {{"ID", std::to_string(aid)}});
    showCard(*alliance, nameWithSign(alliance->sign, alliance->name) + " (" + id + ")",
             headCountText(alliance->headCount));
    // An empty introduction is replaced by a hint, in another style so that it does not pass for
    // the alliance's own words. The style is set on both paths because refresh can run repeatedly.
    const bool silent = alliance->introduction.empty();
    lab_introduction->setStyle(silent ? "label" : "number");
    lab_introduction->setText(silent ? i18n("AllianceInfo_tip") : alliance->introduction);
    btn_apply->setVisible(!AllianceLogic::CheckCurrPlayerInAlliance());
    showEntry(*btn_apply, *alliance);
}

void AllianceInfoController::showStatistics()
{
    // Made once and added to the list once; later events just set the data again.
    if (!statistics)
        list->addItem(statistics = make<AllianceStatistics>());
    statistics->setData(aid);
}
