/*
 * Shows one medal in a window and lets the player wear it, take it off or activate it for gold.
 * show() runs at once and then every second, choosing the visible controls from the medal's state
 * and handing the texts to showValues or showActivation. The second-by-second call is also what
 * moves the countdown and notices that an activation has ended. Wearing and activating send a
 * request and close the window.
 */
#include "game/screens/tasks/wall/MedalView.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/tasks/wall/medalLooks.h"

namespace
{
// A medal without a level shows its first.
AchievementLT::MedalRow levelOf(const Medal &medal)
{
    // Level 0 is looked up as level 1. If the table has no such row, an empty one stands in, so
    // callers needn't test for null.
    const auto *row =
        AchievementLT::GetMedal(medal.achievementMedalID, std::max(medal.achievementMedalLv, 1));
    return row ? *row : AchievementLT::MedalRow();
}

bool wouldReplaceOne()
{
    constexpr int MostActive = 2;
    // With two medals active, activating another is announced as replacing one.
    return std::ranges::count_if(taskMgr().GetWallMedal(), &Medal::isActive) >= MostActive;
}
}

MedalView::MedalView(const Medal &medal)
    : WindowBase({.title = DescriptionLT::GetName(medal.achievementMedalID),
                  .wType = WindowType::Custom,
                  .Cheight = 354}),
      medal(medal),
      level(levelOf(medal))
{
    load("medal_window.csb");
    showEmblem(*this, medal.achievementMedalID, medal.achievementMedalLv);
    img_level->setVisible(!medal.isLocked);
    lab_times->setText(i18n("times_special", {{"num", level.ActiveOverride}}));
    btn_sure->onTap([this] { closeWindow(); });
    // this->medal is the member; the bare name would mean the constructor's parameter, which is
    // gone by the time of the tap.
    btn_wear->onTap([this] { wear(this->medal.achievementMedalID); });
    // Medal id 0 stands for wearing none.
    btn_remove->onTap([this] { wear(0); });
    btn_activate->onTap([this] { askToActivate(); });
    show();
    every(1, [this] { show(); });
}

void MedalView::show()
{
    const Medal *now = findBy(taskMgr().GetWallMedal(), medal.achievementMedalID, &Medal::achievementMedalID);
    if (now && now->achievementMedalLv != medal.achievementMedalLv)
        return closeWindow(); // it has risen, and costs more
    // A locked medal offers only the sure button, a worn one only the remove button, and an idle
    // one either the choices or the remaining time.
    const bool isIdle = !medal.isLocked && !medal.isSelected, isActive = isIdle && medal.isActive();
    btn_sure->setVisible(medal.isLocked);
    btn_remove->setVisible(!medal.isLocked && medal.isSelected);
    choices->setVisible(isIdle && !isActive);
    line_time->setVisible(isActive);
    if (isActive)
        showActivation();
    else
        showValues();
}

void MedalView::showValues()
{
    // A locked medal has 0 now and its first level as the next. Otherwise the next row is looked
    // up, and at the highest level there is none, which leaves that line empty.
    const auto *next =
        medal.isLocked ? &level : AchievementLT::GetMedal(medal.achievementMedalID, level.Lv + 1);
    lab_bonus->setText(bonusNameOf(medal.achievementMedalID));
    lab_now->setText(i18n("tech_hero_curr", {{"value", medal.isLocked ? 0 : level.Property.value}}));
    lab_next->setText(next ? i18n("tech_hero_next", {{"value", next->Property.value}}) : "");
}

void MedalView::showActivation()
{
    // The value is cut to a whole number: 12.5 is shown as "12%".
    const std::string bonus =
        labelled(bonusNameOf(medal.achievementMedalID), std::to_string(int(level.Property.value)) + "%");
    lab_bonus->setText("");
    lab_now->setText(i18n("medal_activate"));
    lab_next->setText(severalOf(bonus, level.ActiveOverride));
    lab_time->setText(labelled(i18n("medal_ending_time"), getTimeStringBySeconds(medal.timer.remaining())));
}

void MedalView::wear(int medalID)
{
    taskMgr().reqAchievementMedal(medalID);
    closeWindow();
}

void MedalView::askToActivate()
{
    const auto price = std::int64_t(level.Active.value);
    // Checked before the question is put, so a player with too little gold is sent to recharge
    // instead.
    if (playerMgr().GetGoodsCount(GOLD) < price) {
        closeWindow();
        return ErrHandle::PopGoToRecharge();
    }
    // The Ref keeps the window alive while the question is open, and the last function lets the
    // question end once the window no longer runs.
    const Ref<MedalView> window(this);
    askToPay(
        i18n(wouldReplaceOne() ? "replace_active_gold" : "tip_activate_gold",
             {{"gold", price}, {"num", level.ActiveOverride}}),
        [window] {
            taskMgr().reqActivateAchievementMedal(window->medal.achievementMedalID);
            window->closeWindow();
        },
        [window] { return !window->isRunning(); });
}
