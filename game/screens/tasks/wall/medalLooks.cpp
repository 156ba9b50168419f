/*
 * Sets the icon, the level picture and the number of an emblem, and finds the name of a medal's
 * bonus.
 */
#include "game/screens/tasks/wall/medalLooks.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/screens/tasks/taskViews.h"
#include <algorithm>

void showEmblem(Node &emblem, int id, int level)
{
    // The clamp keeps the level between 0 and TopAchievementLevel before it becomes part of a
    // picture name.
    const std::string number = std::to_string(std::clamp(level, 0, TopAchievementLevel));
    showTaskIcon(emblem.part<Sprite>("img_medal"), id);
    emblem.part<Panel>("img_level").setPicture("medal_level_" + number + ".png");
    emblem.part<Label>("lab_level").setText(number);
}

std::string bonusNameOf(int medalID)
{
    // The row of level 1 names the bonus for every level; without that row the name is empty.
    const AchievementLT::MedalRow *first = AchievementLT::GetMedal(medalID, 1);
    return first ? DescriptionLT::GetName(first->Property.id) : "";
}
