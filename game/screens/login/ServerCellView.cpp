/*
 * Shows one server, or an empty place, and sends a copy of the server to whoever listens when it
 * is tapped.
 */
#include "game/screens/login/ServerCellView.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"

ServerCellView::ServerCellView()
{
    UseCSBFile("xuan_zhe_fu_wu_qi_huadong.csb");
    // Read without a test: setData() must keep the button disabled while the row has no server.
    btn_server->onTap([this] { gViewEvent().dispatch(event_select_server, ServerChoice{*server_info}); });
}

void ServerCellView::setData(const std::optional<ServerInfo> &server)
{
    server_info = server;
    btn_server->setEnabled(server.has_value());
    btn_server->setOpacity(server ? 255 : 127);
    lab_server_name->setText(server ? server->Name : i18n("login_server_empty"));
    const auto status = server ? ServerMgr::GetServerStatusImage(server->Status) : std::nullopt;
    lab_server_state->setVisible(status.has_value());
    // No server, or a status without an entry, leaves the state label hidden.
    if (!status)
        return;
    lab_server_state->setText(status->text);
    lab_server_state->setColor(status->textColor);
}
