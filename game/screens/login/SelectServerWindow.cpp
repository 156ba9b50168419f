/*
 * Lists the game servers, with the default one in a panel of its own. The table fetches its rows
 * through GetAllResourceCell(), which reads the current list, so refresh() can serve both the
 * opening and a later list. A pick in any row is sent out as an event, and this window answers it
 * by closing.
 */
#include "game/screens/login/SelectServerWindow.h"
#include "game/core/gViewEvent.h"
#include "game/model/login/ServerMgr.h"
#include "game/screens/login/loginLogo.h"
#include "game/ui/placing.h"

namespace
{
// A short list is filled up with empty rows.
int leastRows(std::size_t servers)
{
    // Three servers make 4 rows where ReturnHW() holds and 6 elsewhere. From four servers on it is
    // 6 in both cases, so five servers get one empty row.
    return ReturnHW() && servers < 4 ? 4 : 6;
}
}

SelectServerWindow::SelectServerWindow(std::function<void()> close)
{
    UseCSBFile("xuan_zhe_fu_wu_qi.csb");
    img_game_icon->setPicture(loginLogo());
    btn_return->onTap(close);
    gViewEvent().addBackSecondEventView(this, close);

    panel_list->setDelegateClass([this] { return GetAllResourceCell(); });
    const std::size_t servers = serverMgr().GetServerList().size();
    // Judged by real servers, not by the empty rows: a list that doesn't fill its places has no
    // bounce.
    panel_list->tableView().setBounce(int(servers) >= leastRows(servers));
    refresh();

    gViewEvent().on(this, event_request_serverlist_success, [this] { refresh(); });
    // The last use of close, so it may be moved here; the uses above need copies.
    gViewEvent().on(this, event_select_server, std::move(close));
}

TableViewController::Rows SelectServerWindow::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    for (const ServerInfo &server : serverMgr().GetServerList())
        rows.push_back(tableRow<ServerCellView>(std::optional(server)));
    while (int(rows.size()) < leastRows(serverMgr().GetServerList().size()))
        rows.push_back(tableRow<ServerCellView>(std::optional<ServerInfo>()));
    return rows;
}

void SelectServerWindow::refresh()
{
    if (const auto server = serverMgr().GetDefaultServer()) {
        // Made once, when a default server is first known; later lists just change its data.
        if (!default_server_view) {
            default_server_view = make<ServerCellView>();
            panel_default->addChild(default_server_view);
        }
        default_server_view->setData(server);
    }
    panel_list->refreshView();
}
