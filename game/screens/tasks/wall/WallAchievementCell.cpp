/*
 * Fills one row of the achievement list from a TaskItem. setData keeps the TaskID, which
 * showReward and the claim tap read afterwards, so a row means nothing until setData has run. The
 * level and the reward come from lookups by that id rather than from the item itself.
 */
#include "game/screens/tasks/wall/WallAchievementCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/tasks/taskViews.h"

WallAchievementCell::WallAchievementCell()
{
    UseCSBFile("achievement_row.csb");
    btn_get->onTap([this] { claimAt(*btn_get, TaskID); });
}

void WallAchievementCell::setData(const TaskItem &achievement)
{
    TaskID = achievement.TaskID;
    const int level = achievementLevel(TaskID);
    const bool isReached = achievement.isClaimed() || achievement.target.ratio() >= 1;
    const bool isTop = isReached && level == TopAchievementLevel;
    showTaskIcon(*img_icon, TaskID);
    lab_name->setText(DescriptionLT::GetName(TaskID));
    lab_desc->setText(isTop ? i18n("max_achieve") : DescriptionLT::GetDes(TaskID));
    lab_progress->setText(isTop ? i18n("max_achieve_value") : progressText(achievement.target));
    bar->setPercent(isReached ? 100 : achievement.target.percent());
    // isReached counts as 1 in the sum, so a reached level lights its own star, claimed or not. At
    // level 3, stars 1 and 2 are lit while it is under way, and 1 to 3 once it is reached.
    for (int star = 1; star <= TopAchievementLevel; ++star)
        part<Sprite>("star_" + std::to_string(star))
            .setPicture(star < level + isReached ? "medal_star.png" : "medal_star_dark.png");
    btn_get->setText(i18n(achievement.isClaimed() ? "bonus_have_got_reward" : "get"), "button_small");
    btn_get->setEnabled(achievement.isFinished());
    showReward();
}

void WallAchievementCell::showReward()
{
    const PairList reward = AchievementLT::GetAchievementReward(TaskID);
    img_reward->setPicture(reward.empty() ? "" : getLargeIcon(reward[0].id));
    lab_reward->setText(reward.empty() ? "" : "X" + convertkDecimalStyle(std::int64_t(reward[0].value)));
}
