#include "game/screens/player/PlayerInfoWindow.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/ui/UINavigationController.h"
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
    bind(btn_invite, "chat_info_invite", player, [] { sayNotOpenYet(); });
    bind(btn_goto, "btn_title_goto", player && about.point, [this] { gotoCity(); });
    btn_shield->setEnabled(!commentMgr().CheckInBlackList(about.oplayerID));
    btn_invite->setEnabled(false); // only who leads an alliance invites others
    if (player)
        otherMgr().GetPlayerData(about.oplayerID); // the profile will need it
}

void PlayerInfoWindow::disableAll()
{
    for (Button *button : {&*btn_info, &*btn_invite, &*btn_mail, &*btn_shield, &*btn_goto})
        button->setEnabled(false);
}

void PlayerInfoWindow::leaveFor(const char *page, std::int64_t whom)
{
    const Ref<Node> held(this);
    closeWindow();
    pushPage(page, whom);
}

void PlayerInfoWindow::openInfo()
{
    if (about.aid)
        return leaveFor("AllianceInfoController", about.aid);
    const Ref<Node> held(this);
    closeWindow();
    if (gNavigationController())
        gNavigationController()->pushViewController(
            make<PlayerInfoController>(about.oplayerID, PlayerInfoController::Look{.isHidePos = isHidePos}));
}

void PlayerInfoWindow::askToBlock()
{
    screens().showMessage({.title = i18n("btn_tittle_notity"),
                           .content = i18n("notity_shield_palyer", {{"name", about.oplayeName}}),
                           .altertype = BtnAlter_YesNo,
                           .callback = [self = Weak<PlayerInfoWindow>(this), whom = about.oplayerID] {
                               commentMgr().AddBlackList(whom);
                               if (const Ref<PlayerInfoWindow> window = self.lock())
                                   window->closeWindow();
                           }});
}

void PlayerInfoWindow::gotoCity()
{
    const Ref<Node> held(this);
    closeWindow();
    popToMain();
    if (gNavigationController())
        gNavigationController()->gotoWorldMapPos(about.point);
}

RankPlayerInfoWindow::RankPlayerInfoWindow(const About &about, const std::string &kingdom)
    : PlayerInfoWindow(about, false)
{
    const auto own = serverMgr().GetServerInfoByID(serverMgr().GetCurrentServerID());
    if (!own || own->Name != kingdom)
        disableAll();
}
