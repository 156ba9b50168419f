/*
 * Draws one medal from its entry and keeps a copy, from which a timer redraws the activation each
 * second and a tap opens MedalView.
 */
#include "game/screens/tasks/wall/WallMedalCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/TimeText.h"
#include "game/screens/tasks/wall/MedalView.h"
#include "game/screens/tasks/wall/medalLooks.h"

WallMedalCell::WallMedalCell()
{
    UseCSBFile("medal_cell.csb");
    btn_medal->onTap([this] { make<MedalView>(medal)->open(); });
    every(1, [this] { showActivation(); });
}

void WallMedalCell::setData(const Entry &entry)
{
    medal = entry.data;
    showEmblem(*this, medal.achievementMedalID, medal.isLocked ? 0 : medal.achievementMedalLv);
    lab_name->setText(DescriptionLT::GetName(medal.achievementMedalID));
    btn_medal->setPicture(medal.isSelected ? "medal_frame_worn.png" : "medal_frame.png");
    btn_medal->setGrey(medal.isLocked);
    btn_medal->setTouchEnabled(entry.isTouch);
    showActivation();
}

void WallMedalCell::showActivation()
{
    // A locked medal counts as having no time left, so it gets neither glow and shows the name of
    // its bonus.
    const std::int64_t left = medal.isLocked ? 0 : medal.timer.remaining();
    glow_active->setVisible(left > 0);
    // An activated medal that is also worn shows only glow_active.
    glow_worn->setVisible(left == 0 && medal.isSelected && !medal.isLocked);
    lab_bonus->setText(left > 0 ? getTimeStringBySeconds(left) : bonusNameOf(medal.achievementMedalID));
}
