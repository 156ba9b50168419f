#pragma once
#include "engine/text/Label.h"
#include "game/core/ObjectId.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/objectCateID.h"
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The quests of the day, or those of the alliance. One of them at a time is folded out to show its rewards.
class DaliyTaskController : public TaskPage
{
public:
    explicit DaliyTaskController(objectCateID category);

private:
    void loadView() override;
    std::vector<TableRow> GetAllResourceCell();
    void reloadItem(ObjectId quest, int row);
    void start(ObjectId quest);
    TimeInfo refreshTime() const;
    void showReset();
    void showInfo() const;
    void askForOthers();

    const int cateid;
    ObjectId unfolded;
    Part<Node> line_reset{this, "line_reset"};
    Part<Label> lab_reset{this, "lab_reset"};
    Part<TableViewController> list{this, "list"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
