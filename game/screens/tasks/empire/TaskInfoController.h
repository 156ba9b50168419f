/*
 * A page built around one task and one icon name, both fixed at construction, from which the icon,
 * texts, reward rows and button are filled when the view loads.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/model/tasks/TaskItem.h"
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/TableViewController.h"
#include <string>

// One task of the empire with all that it brings.
class TaskInfoController : public TaskPage
{
public:
    static void open(const TaskItem &, std::string icon);
    TaskInfoController(const TaskItem &task, std::string icon) : task(task), icon(std::move(icon)) {}

private:
    void loadView() override;
    void act();

    // The page holds its own task, so the reward list can be built again later without the
    // caller's object.
    const TaskItem task;
    const std::string icon;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"};
    Part<TableViewController> list{this, "list"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
