#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/ProgressBar.h"
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// What there is to do today, the points that it has brought so far, and the four chests that they open.
class ToDoController : public TaskPage
{
    void loadView() override;
    std::vector<TableRow> rows();
    void showPoints();
    void showChest(std::size_t);
    void chestTapped(std::size_t);
    Button &chestButton(std::size_t);
    void jump(int jumpID);

    Part<Label> lab_points{this, "lab_points"};
    Part<ProgressBar> bar_points{this, "bar_points"};
    Part<TableViewController> list{this, "list"};
};
