/*
 * Small helpers shared by the task screens: they turn rewards into table rows, word a target's
 * progress, set a task's picture and send a claim.
 */
#include "game/screens/tasks/taskViews.h"
#include "engine/base/whole.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/ui/WaitingView.h"

std::vector<TableRow> taskRewardRows(const PairList &goods, double width)
{
    std::vector<TableRow> rows;
    // The last pair is recognised by its address, so the loop must go by reference, and an equal
    // pair further up is not taken for it. An empty list never reaches back().
    for (const IdValue &part : goods)
        rows.push_back(tableRow<RewardItemCell>(RewardRow{.itemId = part.id,
                                                          .itemNum = convertkDecimalStyle(whole(part.value)),
                                                          .width = width,
                                                          .lineIsfalse = &part == &goods.back()}));
    return rows;
}

std::string progressText(const TaskTarget &target)
{
    return outOf(target.targetFinishNum, target.targetNum);
}

void showTaskIcon(Sprite &icon, std::int64_t id)
{
    const std::string picture = DescriptionLT::GetIcon(id);
    // The name "na.png" means that there is no picture. Callers may read the sprite's visibility
    // afterwards to learn which case it was.
    icon.setVisible(picture != "na.png");
    if (icon.isVisible())
        icon.setPicture(picture);
}

void claimAt(const Node &button, std::int64_t taskID)
{
    WaitingView::startWaiting(&button);
    taskMgr().GetTaskReward(taskID);
}
