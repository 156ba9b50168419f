/*
 * Fills the congratulation for one achievement, springs its card into view and claims the reward
 * when the button is tapped.
 */
#include "game/screens/tasks/wall/GetMedalView.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/screens/tasks/wall/medalLooks.h"

GetMedalView::GetMedalView(int achievementID)
{
    load("medal_obtained.csb");
    closeOnBack();
    const int level = achievementLevel(achievementID);
    showEmblem(*this, achievementID, level);
    lab_name->setText(i18n("medal_obtained_name", {{"name", DescriptionLT::GetName(achievementID)}}));
    lab_content->setText(i18n("medal_content", {{"num", level}}));

    btn_get->onTap([this, achievementID] {
        // Disabled before the claim goes out, so that a second tap during closing can't ask again.
        btn_get->setEnabled(false);
        taskMgr().GetTaskReward(achievementID);
        close();
    });
    // The button takes no touch until the card has landed, so a stray tap during the animation
    // claims nothing.
    btn_get->setTouchEnabled(false);
    springUp(*card, [this] {
        settle();
        btn_get->setTouchEnabled(true);
        img_light->addChild(sparks("hdwp_1", img_light->size().center())); // behind medal and words
    });
}
