/*
 * Shows the server that will be entered and leads the player into it. Fresh lists and the player's
 * picks run through lookUpServer() to showServer(), which either opens the way in or puts the
 * maintenance page over it. A press on the enter button runs through enterPressed() and logIn() to
 * enterServer(); where a fingerprint or an account is still needed, the answer comes back as an
 * event and takes up the path again. Both paths meet in select_server.
 */
#include "game/screens/login/EnterGameView.h"
#include "engine/anim/Armature.h"
#include "engine/files/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/net/Http.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Action.h"
#include "game/core/ErrHandle.h"
#include "game/core/Launcher.h"
#include "game/core/development.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/login/GameTop.h"
#include "game/model/login/sdkmodule.h"
#include "game/model/settings/TouchIDMgr.h"
#include "game/screens/login/MacEnterGameView.h"
#include "game/screens/login/SelectServerWindow.h"
#include "game/screens/login/ServerCellView.h"
#include "game/screens/login/loginLogo.h"
#include "game/ui/effects/nodeEffects.h"
#include <nlohmann/json.hpp>

namespace
{
constexpr int AbovePanels = 99;
constexpr double ShineEvery = 3;

// The platform is tested first, so the fingerprint setting counts on iOS alone.
bool locked()
{
    return phone().isIos() && touchIDMgr().isLocked();
}

// Does not wait: the answer comes later as event_request_serverlist_success, and the caller goes
// on with what it has.
void askForMissingServers()
{
    if (serverMgr().GetServerList().empty())
        serverMgr().ReqServerList();
}
}

EnterGameView::EnterGameView()
{
    UseCSBFile("shu_ru_you_xi_zhanghao.csb", {"Panel_up", "Panel_down", "Panel_GMAndAcc", "img_server_bg_1"});
    img_game_icon->setPicture(loginLogo());
    img_server_bg_1->onTap([this] { openServerList(); });
    img_server_bg_2->onTap([this] { openServerList(); });
    btn_enter_game->onTap([this] { enterPressed(); });
    btn_gotoGM->onTap([] {
        phone().outside.openHelpDesk(
            {global().openid, std::to_string(preferences().integer("LastPlayerID", 1000000)),
             preferences().text("LastPlayerName", "noname"), "1", "false", "1", "true", "", "true",
             preferences().text("RechargeName"), preferences().text("curIpValue"),
             std::to_string(preferences().integer("RechargeExp"))});
    });
    btn_changeAccount->onTap([this] {
        isPicked = false; // the next account may have its city elsewhere
        // Raised for this login; logIn() lowers it again on the ordinary way in.
        global().openUseCenter = true;
        phone().login.logIn();
    });

    animate();
    select_server = serverMgr().GetDefaultServer();
    showServer();

    gViewEvent().on(this, event_select_server, [this](const ServerChoice &choice) {
        select_server = choice.server;
        isPicked = true;
        lookUpServer();
    });
    gViewEvent().on(this, event_request_serverlist_success, [this] { lookUpServer(); });
    // Leads straight into the server, with no second press, also after a change of account.
    gViewEvent().on(this, event_login_account_success, [this] { enterServer(); });
    gViewEvent().on(this, event_touch_id_success, [this] { logIn(); });
    gViewEvent().on(this, event_touch_id_failure, [] { ErrHandle::PopTouchIDFailView(); });
    gViewEvent().on(this, event_close_login_view, [] { screens().stopLoading(); });
    dataAnalysisMgr().OnLoginEvent(login_event_str::OpenLoginView);
}

// --- Movement

void EnterGameView::animate()
{
    // Taps are off until arrived() runs at the end of the sequence, 1 + 0.25 + 0.1 = 1.35 seconds
    // from now.
    setTappable(false);
    Panel_up->setScale(0);
    Panel_up->run(sequence(wait(1), ease(Ease::SineOut, scaleTo(0.25, 1.2)),
                           ease(Ease::SineIn, scaleTo(0.1, 1)), call([this] { arrived(); })));
    for (Node *panel : {&*Panel_down, &*Panel_GMAndAcc}) {
        panel->setOpacity(0);
        panel->run(ease(Ease::SineIn, fadeIn(1)));
    }
    const Ref<Armature> logoShine = addShine(*Panel_up, "shang");
    logoShine->setPosition(Panel_up->width() / 2, 56); // over the letters, not over the crown
    // Hidden between its runs; the timer set in addShine() makes it visible again before the next
    // one.
    logoShine->onComplete([shine = logoShine.get()](const std::string &) { shine->setVisible(false); });
    buttonShine = addShine(*btn_enter_game, "xia");
}

// Plays the movement at once and then on a timer. The timer keeps a view of the movement's name,
// not a copy, so pass text that outlives the node, as the literals in animate() do.
Ref<Armature> EnterGameView::addShine(Node &on, std::string_view movement)
{
    auto shine = make<Armature>("LOGO");
    shine->setPosition(on.size().center());
    shine->play(movement, Play::Once);
    on.addChild(shine);
    on.every(ShineEvery, [shine = shine.get(), movement] {
        shine->setVisible(true);
        shine->play(movement, Play::Once);
    });
    return shine;
}

void EnterGameView::setTappable(bool on)
{
    img_server_bg_1->setTouchEnabled(on);
    img_server_bg_2->setTouchEnabled(on);
    btn_enter_game->setTouchEnabled(on);
}

void EnterGameView::arrived()
{
    setTappable(true);
    // With the maintenance page up there is nothing to enter, so no fingerprint is asked for.
    if (!maintenance && locked())
        phone().fingerprint.check();
}

// --- The chosen server

// Who has picked none is offered the one where he played last; the list may now be another account's.
void EnterGameView::lookUpServer()
{
    // A pick is looked up again by its ID, because the copy held here may carry an old status or
    // address. If a pick is ever empty, the next lookup falls back to the default.
    select_server = isPicked && select_server ? serverMgr().GetServerInfoByID(select_server->ID)
                                              : serverMgr().GetDefaultServer();
    showServer();
}

void EnterGameView::showServer()
{
    if (!select_server)
        return;
    lab_server_name->setText(select_server->Name);
    // A status that has no entry is shown as normal. The fallback is worked out on each call, even
    // when it isn't needed, so the normal status must keep its entry.
    const auto status = ServerMgr::GetServerStatusImage(select_server->Status)
                            .value_or(*ServerMgr::GetServerStatusImage(svStatus::normal));
    lab_server_state->setText(status.text);
    lab_server_state->setColor(status.textColor);

    if (select_server->Status == svStatus::maintain) {
        // A page that is already up stays as it is when a fresh list still says maintenance.
        if (!maintenance)
            showMaintenance();
        return;
    }
    closeMaintenance();
    screens().stopLoading();
    // The one place that switches the button on again. Going back from the maintenance page
    // doesn't do it; a server that is open has to be shown first.
    setEnterEnabled(true);
}

void EnterGameView::openServerList()
{
    askForMissingServers();
    // The reference outlives the closing of the window, so the parent tells whether it is still on
    // screen.
    if (serverList && serverList->parent())
        return;
    serverList = make<SelectServerWindow>([this] {
        serverList->removeFromParent();
        // A pick closes the window too. If the picked server is under maintenance, the panels must
        // stay hidden beneath its page, whichever listener of the pick runs first.
        setPanelsVisible(!maintenance);
    });
    setPanelsVisible(false);
    addWidgetToCurWindow(serverList, Layer::Windows);
}

void EnterGameView::setPanelsVisible(bool shown)
{
    for (Node *panel : {&*Panel_up, &*Panel_down, &*Panel_GMAndAcc})
        panel->setVisible(shown);
}

void EnterGameView::setEnterEnabled(bool on)
{
    btn_enter_game->setEnabled(on);
    // Opacity, not visibility: the shine's timer sets it visible every three seconds and would
    // bring it back over a disabled button.
    buttonShine->setOpacity(on ? 255 : 0);
}

// --- Into the game

void EnterGameView::enterPressed()
{
    if (isDevelopmentBuild() && settings().flag("developer_login")) {
        // Made at the first press and kept; its own way out just hides it.
        if (!developerLogin) {
            developerLogin = make<MacEnterGameView>();
            addChild(developerLogin, AbovePanels);
        }
        developerLogin->setVisible(true);
        return;
    }
    dataAnalysisMgr().OnLoginEvent(login_event_str::StartLogin);
    // Success comes back as event_touch_id_success, which calls logIn().
    if (locked())
        phone().fingerprint.check();
    else
        logIn();
}

void EnterGameView::logIn()
{
    global().openUseCenter = false;
    if (global().openid.empty())
        phone().login.logIn(); // the answer leads on
    else
        enterServer();
}

// Reached from logIn() when the account is known, and from the login event. The server is checked
// again here, since either can come while none is chosen or the chosen one is closed.
void EnterGameView::enterServer()
{
    askForMissingServers();
    if (!select_server)
        return say(i18n("tip_not_select_server"));
    const ServerInfo &server = *select_server;
    if (server.Status == svStatus::maintain)
        return showMaintenance();

    // Android, or a server without a DN, takes the IP. Otherwise the DN is cut at its colon:
    // "name:81" gives "name", and one without a colon is taken whole.
    const bool byAddress = phone().isAndroid() || server.DN.empty();
    const std::string host =
        server.DN.substr(0, server.DN.find(':')); // the web side may have a port of its own
    // Address and account must be set before StartGame(), which is given neither.
    gametop().SetServerPort(byAddress ? server.IP : host, server.Port, server.ID);
    gametop().SetUserAccount(global().openid, "");
    gametop().StartGame();
    serverMgr().SetCurrentServerID(server.ID);
    setVisible(false);
}

// --- Maintenance

void EnterGameView::showMaintenance()
{
    if (!maintenance) {
        maintenance = make<MaintenancePage>([this] { closeMaintenance(); });
        addChild(maintenance, AbovePanels);
    }
    setPanelsVisible(false);
    setEnterEnabled(false);
    // One notice serves for the life of this view: after the first good answer it is shown again
    // without a request, whichever server is closed.
    if (notice)
        maintenance->show(*notice);
    else
        requestNotice();
}

// The page stays only when there is something to read on it.
void EnterGameView::requestNotice()
{
    request = httpPost(gNetAddress::HTTP_ANDANNOUNCEMENT(Launcher.DefaultDomain, getGameLanguage()), {},
                       [this](const HttpResponse &response) {
                           // A failed request, unreadable JSON or anything but an object takes the
                           // page away again. The enter button stays off.
                           const auto answer = response.ok() ? parseJson(response.body) : std::nullopt;
                           if (!answer || !answer->is_object())
                               return closeMaintenance();
                           // The two times are joined into one text: "10:00" and "12:00" become
                           // "10:00~12:00".
                           notice = {jsonText(*answer, "title"), jsonText(*answer, "content"),
                                     jsonText(*answer, "starttime") + "~" + jsonText(*answer, "endtime")};
                           // The player may have gone back before the answer came; the notice is
                           // then kept for the next time.
                           if (maintenance)
                               maintenance->show(*notice);
                       });
}

void EnterGameView::closeMaintenance()
{
    if (!maintenance)
        return;
    // The member is emptied first, so it already reads as no page during the removal. The
    // exchanged reference holds the page until the statement ends, which matters because the
    // page's own button leads here.
    std::exchange(maintenance, nullptr)->removeFromParent();
    setPanelsVisible(true);
}
