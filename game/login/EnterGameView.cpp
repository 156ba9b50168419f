/*
 * Loads the login panel, shows the chosen server and starts the game on it. The constructor binds
 * the layout's parts before it uses them, takes the default server and draws it again whenever a
 * server list arrives. A tap goes straight to enterServer when an openid is known; otherwise the
 * phone's login runs first, and event_login_account_success leads to the same place.
 */
#include "game/login/EnterGameView.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Phone.h"
#include "engine/tree/Action.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/login/DataAnalysisMgr.h"
#include "game/login/GameTop.h"
#include "game/text/I18n.h"

EnterGameView::EnterGameView()
{
    setSize(display().size);
    const Ref<Node> root = layouts().make("shu_ru_you_xi_zhanghao.csb");
    addChild(root);
    bind(*root);
    btn_enter_game->onTap([this] { enterPressed(); });

    select_server = serverMgr().GetDefaultServer();
    showServer();
    gViewEvent().on(this, event_request_serverlist_success, [this] { showServer(); });
    gViewEvent().on(this, event_login_account_success, [this] { enterServer(); });
    dataAnalysisMgr().OnLoginEvent(login_event_str::OpenLoginView);
}

void EnterGameView::showServer()
{
    if (!select_server)
        return;
    // Looked up afresh by ID, so that name and status follow the latest list. When the list lacks
    // that ID, select_server becomes empty, the old labels stay, and enterServer shows a tip
    // instead of starting.
    select_server = serverMgr().GetServerInfoByID(select_server->ID);
    if (!select_server)
        return;
    lab_server_name->setText(select_server->Name);
    const auto status = ServerMgr::GetServerStatusImage(select_server->Status);
    lab_server_state->setText(status ? status->text : i18n("server_normal"));
    if (status)
        lab_server_state->setColor(status->textColor);
}

void EnterGameView::enterPressed()
{
    dataAnalysisMgr().OnLoginEvent(login_event_str::StartLogin);
    global().openUseCenter = false;
    if (global().openid.empty())
        phone().login.logIn();
    else
        enterServer();
}

void EnterGameView::enterServer()
{
    if (!select_server) {
        ErrHandle::PopupTip({.content = i18n("tip_not_select_server")});
        return;
    }
    const ServerInfo &server = *select_server;
    // Android gets the IP even when a DN is there; other phones get the IP only when DN is empty.
    const bool byAddress = phone().isAndroid() || server.DN.empty();
    gametop().SetServerPort(byAddress ? server.IP : server.DN, server.Port, server.ID);
    gametop().SetUserAccount(global().openid, "");
    serverMgr().SetCurrentServerID(server.ID);
    gametop().StartGame();
    setVisible(false);
}
