#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ViewEvent.h"
#include "game/model/login/ServerMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include <optional>

// One server of the list: a tap chooses it. Without a server the row is a pale place in a short list.
class ServerCellView : public LayoutNode
{
public:
    ServerCellView();
    void setData(const std::optional<ServerInfo> &);

private:
    std::optional<ServerInfo> server_info;
    Part<Button> btn_server{this, "btn_server"};
    Part<Label> lab_server_name{this, "lab_server_name"}, lab_server_state{this, "lab_server_state"};
};

struct ServerChoice {
    ServerInfo server;
};
inline constexpr ViewEvent<ServerChoice> event_select_server;
