/*
 * Shows the day's tasks, the points earned and four chests that those points open. Loading asks
 * the server for the list but draws at once from what TaskMgr already holds; event_get_todo_reward
 * then redraws points, chests and rows. Chest data is read from the manager each time instead of
 * being kept here, so every reader must cope with there being none yet. A tap on a chest either
 * claims it or tells its contents, and a tap on a task leads to where it is done.
 */
#include "game/screens/tasks/todo/ToDoController.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/screens/marches/setup/BarracksPicker.h"
#include "game/screens/tasks/taskViews.h"
#include "game/screens/tasks/todo/todoJumps.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/widgets/LayoutNode.h"

namespace
{
constexpr std::size_t Chests = 4;

class Todocell : public LayoutNode
{
public:
    struct Row {
        TaskItem data;
        std::function<void(int jumpID)> callback;
    };
    Todocell() { UseCSBFile("activity_task_cell.csb"); }

    void setData(const Row &row)
    {
        const TaskItem &task = row.data;
        // A target of zero is not counted as done, even if isMet() would hold for it.
        const bool isDone = task.target.targetNum > 0 && task.target.isMet();
        showTaskIcon(*img_icon, task.TaskID);
        lab_name->setText(DescriptionLT::GetName(task.TaskID));
        lab_desc->setText(DescriptionLT::GetDes(task.TaskID));
        lab_integral->setText(labelled(i18n("integral"), task.integral));
        bar->setVisible(!isDone);
        bar->setPercent(task.target.percent());
        lab_progress->setText(progressText(task.target));
        done->setVisible(isDone);
        btn_goto->setVisible(!isDone);
        // The whole row is captured by value, because the reference passed in need not outlive
        // this call. Setting it here also points a refilled cell at its new task.
        btn_goto->onTap([row] { row.callback(row.data.jumpID); });
    }

private:
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"}, lab_integral{this, "lab_integral"},
        lab_progress{this, "lab_progress"};
    Part<ProgressBar> bar{this, "bar"};
    Part<Node> done{this, "done"};
    Part<Button> btn_goto{this, "btn_goto"};
};

// Nothing before the server has told of all four.
const TodoChest *chestAt(std::size_t place)
{
    // With fewer than four chests none is given out, which keeps the index in range for places 0
    // to 3.
    const std::vector<TodoChest> &chests = taskMgr().getTodoTasklist().integralData;
    return chests.size() >= Chests ? &chests[place] : nullptr;
}

void tellContents(std::size_t place)
{
    // The contents come from the rules for the castle's level, not from the server's chests, so
    // they can be told before those have arrived.
    const std::vector<TaskLT::ChestRow> chests = TaskLT::AnalysisReWard(cityMgr().castleLevel());
    if (place >= chests.size())
        return;
    std::string lines;
    for (const IdValue &part : chests[place].Awards)
        lines += (lines.empty() ? "" : "\n") + severalOf(DescriptionLT::GetName(part.id), int(part.value));
    popUnlockTip(lines, {ToDoPro, std::int64_t(place)});
}

ActionPtr bouncing()
{
    // Two hops of 0.4 seconds and a rest of 4 make a round of 4.8 seconds. Each hop moves up and
    // down by the same 20, so the button ends where it began.
    return forever(sequence(repeat(2, sequence(moveBy(0.2, {0, 20}), moveBy(0.2, {0, -20}))), wait(4)));
}
}

void ToDoController::loadView()
{
    setTitle(i18n("to_do"));
    taskMgr().sendTodoTasklist();
    load("activity_task_top.csb");
    for (std::size_t place = 0; place < Chests; ++place)
        chestButton(place).onTap([this, place] { chestTapped(place); });
    list->setDelegateClass([this] { return rows(); });
    showPoints();
    gViewEvent().on(this, event_get_todo_reward, [this] {
        showPoints();
        list->refreshWithLine();
    });
    // News of a task says nothing of its points.
    taskMgr().addModuleEventListener(this, [](const TaskChange &change) {
        // Other categories are ignored; for this one the whole list is asked for again.
        if (change.CateID == ToDoPro)
            taskMgr().sendTodoTasklist();
    });
}

std::vector<TableRow> ToDoController::rows()
{
    std::vector<TableRow> rows;
    for (const TaskItem &task : taskMgr().getTodoTasklist().taskGroup)
        rows.push_back(tableRow<Todocell>(Todocell::Row{task, [this](int jumpID) { jump(jumpID); }}));
    return rows;
}

void ToDoController::showPoints()
{
    const int points = taskMgr().getTodoTasklist().curIntegral;
    // The fourth chest sets the full length of the bar. While no chests are known the target is 0.
    const TodoChest *last = chestAt(Chests - 1);
    lab_points->setText(labelled(i18n("activity_point_today"), points));
    bar_points->setPercent(
        TaskTarget{.targetNum = last ? last->integral : 0, .targetFinishNum = points}.percent());
    for (std::size_t place = 0; place < Chests; ++place)
        showChest(place);
}

Button &ToDoController::chestButton(std::size_t place)
{
    // Places count from 0 in the code and from 1 in the layout: place 0 is "chest_1".
    return part<Button>("chest_" + std::to_string(place + 1));
}

void ToDoController::showChest(std::size_t place)
{
    const TodoChest *chest = chestAt(place);
    const bool isOpen = chest && taskMgr().isTodoChestOpen(*chest);
    const std::string number = std::to_string(place + 1);
    part<Label>("lab_chest_" + number).setText(chest ? std::to_string(chest->integral) : "");
    Button &button = chestButton(place);
    button.setPicture((isOpen ? "Icon_TodoPro_box" : "todo_chest_") + number + ".png");
    // Untouchable while its data is unknown and once it is open. In between it can be tapped
    // whether or not it is claimable.
    button.setTouchEnabled(chest && !isOpen);
    // A redraw can catch the button in mid-hop. The hops are relative moves, so without stopping
    // and centring it first the button would drift from its place.
    button.stopActions();
    button.setPosition(button.parent()->size().center());
    if (chest && !isOpen && chest->state == TodoChest::Claimable)
        button.run(bouncing());
}

void ToDoController::chestTapped(std::size_t place)
{
    const TodoChest *chest = chestAt(place);
    if (!chest || chest->state != TodoChest::Claimable)
        return tellContents(place);
    // The server is asked by the points of the chest, not by its place.
    taskMgr().RequestTodoReward(chest->integral);
    showChest(place);
}

void ToDoController::jump(int jumpID)
{
    // Here the page stays open beneath the picker and is removed only when the picker calls back.
    // The Ref keeps it alive until then.
    if (jumpID == Build_Cate::fourBarrack)
        return make<BarracksPicker>([page = Ref<ToDoController>(this)] {
                   gNavigationController()->removeViewController(*page);
               })
            ->open();
    // Closed before the jump, so that the page being removed is this one and not the one the jump
    // opens.
    closePage(*this);
    jumpToTodo(jumpID);
}
