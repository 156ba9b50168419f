#include "game/screens/player/PlayerInfoWindow.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/screens/alliance/AllianceInfoController.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

PlayerInfoWindow::PlayerInfoWindow(const About &about, bool isHidePos)
    : WindowBase({.title = i18n("more_info"),
                  .wType = WindowType::Custom,
                  .Cheight = about.aid     ? 300.0
                             : about.point ? 530.0
                                           : 450.0}),
      about(about),
      isHidePos(isHidePos)
{
    load("player_info.csb");
    lab_name->setText(about.oplayeName);
    const bool player = !about.aid;
    const auto bind = [](Part<Button> &button, const char *text, bool shown, std::function<void()> action) {
        button->setText(i18n(text), "button_small");
        button->onTap(std::move(action));
        button->setVisible(shown);
    };
    bind(btn_info, "chat_info_msg", true, [this] { openInfo(); });
    bind(btn_mail, "chat_info_send_mail", player,
         [this] { leaveFor("MailSendController", this->about.oplayerID); });
    bind(btn_shield, "chat_info_shield", player, [this] { askToBlock(); });
    bind(btn_invite, "chat_info_invite", player, [this] { invite(); });
    bind(btn_goto, "btn_title_goto", player && about.point, [this] { gotoCity(); });
    btn_shield->setEnabled(!commentMgr().CheckInBlackList(about.oplayerID));
    btn_invite->setEnabled(false);
    if (player) {
        otherMgr().GetPlayerData(about.oplayerID); // the profile will need it
        gViewEvent().on(this, event_refresh_invitelist, [this] { allowInvitation(); });
    } else {
        // An alliance gets no letters: that button applies to it.
        btn_mail->setVisible(true);
        btn_mail->onTap([aid = about.aid] { allianceBaseMgr().ApplyAlliance(aid); });
        allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &change) {
            if (change.aid == this->about.aid)
                showApplication();
        });
        showApplication();
    }
    allianceBaseMgr().ReqPlayerInviteList();
    if (isHidePos) // from the chat; the profile shows his honour
        rankingMgr().ReqRankingList(RL_HallOfFameRank);
}

void PlayerInfoWindow::allowInvitationAtOnce()
{
    const PlayerData *own = otherMgr().GetOwnData();
    const PlayerData *target = about.aid ? nullptr : otherMgr().GetPlayerData(about.oplayerID);
    const bool leads =
        own && own->InAlliance && !own->allianceName.empty() && own->alliancePost > AORG_APOS_ELITE;
    btn_invite->setEnabled(leads && target != own && (!target || target->allianceName.empty()));
}

void PlayerInfoWindow::allowInvitation()
{
    AllianceBaseMgr &alliances = allianceBaseMgr();
    const PlayerData *target = otherMgr().GetPlayerData(about.oplayerID);
    const bool free =
        (!target || !target->aid) && alliances.GetAllianceID(about.oplayerID) != alliances.GetAllianceID();
    if (!foreign && free && alliances.CheckPositionAuthority(AllianceRights::Operation::Invite) &&
        alliances.GetAllianceInfoByAID())
        btn_invite->setEnabled(true);
}

void PlayerInfoWindow::invite()
{
    allianceBaseMgr().InviteSomeOne(about.oplayerID);
    closeWindow();
}

void PlayerInfoWindow::showApplication()
{
    if (foreign || allianceBaseMgr().GetAllianceID()) {
        btn_mail->setText(i18n("alliance_join"), "button_small");
        btn_mail->setEnabled(false);
    } else {
        showEntry(*btn_mail,
                  {.aid = about.aid, .isAutoJoin = about.isAutoJoin, .headCount = about.headCount});
    }
}

void PlayerInfoWindow::disableAll()
{
    foreign = true;
    if (about.aid)
        showApplication();
    for (Button *button : {&*btn_info, &*btn_invite, &*btn_mail, &*btn_shield, &*btn_goto})
        button->setEnabled(false);
}

void PlayerInfoWindow::leaveFor(const char *page, std::int64_t whom)
{
    closeWindow();
    pushPage(page, whom);
}

void PlayerInfoWindow::openInfo()
{
    if (about.aid)
        leaveFor("AllianceInfoController", about.aid);
    else if (otherMgr().GetPlayerData(about.oplayerID))
        openProfile();
    else
        awaitRecord();
}

void PlayerInfoWindow::openProfile()
{
    closeWindow();
    if (gNavigationController())
        openOver<PlayerInfoController>("PlayerInfoController", about.oplayerID,
                                       PlayerInfoController::Look{.isHidePos = isHidePos});
}

void PlayerInfoWindow::askToBlock()
{
    ask(i18n("btn_tittle_notity"), i18n("notity_shield_palyer", {{"name", about.oplayeName}}),
        [self = Weak<PlayerInfoWindow>(this), whom = about.oplayerID] {
            commentMgr().AddBlackList(whom);
            if (const Ref<PlayerInfoWindow> window = self.lock())
                window->closeWindow();
        });
}

void PlayerInfoWindow::gotoCity()
{
    closeWindow();
    jumpToTile(MapPoint(*about.point)); // else there is no button for it
}

RankPlayerInfoWindow::RankPlayerInfoWindow(const About &about, const std::string &kingdom)
    : PlayerInfoWindow(about, false)
{
    const auto own = serverMgr().GetServerInfoByID(serverMgr().GetCurrentServerID());
    if (!own || own->Name != kingdom)
        disableAll();
    else
        allowInvitationAtOnce();
}

void RankPlayerInfoWindow::awaitRecord()
{
    WaitingView::startWaiting(&*btn_info);
    record = otherMgr().addModuleEventListener([this](const PlayerChange &change) {
        if (change.PlayerID != about.oplayerID)
            return;
        WaitingView::stopWaiting();
        after(0.1, [this] { openProfile(); });
        record.end();
    });
}
