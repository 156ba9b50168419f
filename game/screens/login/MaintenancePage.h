#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ListView.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// Why the game servers are closed, and until when.
struct MaintenanceNotice {
    std::string title, content, time;
};

class MaintenancePage : public LayoutNode
{
public:
    // Its button to look again asks for a fresh list of servers.
    explicit MaintenancePage(std::function<void()> back);
    void show(const MaintenanceNotice &);

private:
    Part<Label> lab_announcement{this, "lab_announcement"}, lab_time{this, "lab_time"};
    Part<ListView> list_content{this, "list_content"};
    Part<Button> btn_return{this, "btn_return"}, btn_refresh{this, "btn_refresh"};
};
