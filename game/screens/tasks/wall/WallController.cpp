/*
 * Runs a page of two tabs over lists whose rows are built from taskMgr. loadView sets the row
 * builders and the listeners, then switchTo shows a tab and, for the medals, sends a request; the
 * events call refresh, which redraws the visible list. The field other decides whose medals are
 * asked for and drawn.
 */
#include "game/screens/tasks/wall/WallController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/tasks/wall/WallAchievementCell.h"
#include "game/screens/tasks/wall/WallMedalCell.h"
#include "game/ui/widgets/SingleTableCon.h"
#include "game/ui/widgets/rowsOf.h"
#include <algorithm>

namespace
{
// The player has a medal, and uses none.
bool hasIdleMedal()
{
    // all_of is true for an empty list, so a player with no medal entries gets false here as well.
    return taskMgr().getMyMedal().empty() && !std::ranges::all_of(taskMgr().GetWallMedal(), &Medal::isLocked);
}
}

void WallController::loadView()
{
    setTitle(i18n("people_achieve"));
    load("achievement_wall.csb");
    tabs->setTitle({i18n("wall_medal"), other ? "" : i18n("people_achieve")},
                   [this](int tab) { switchTo(tab); });
    medals->setDelegateClass([this] { return medalRows(); });
    achievements->setDelegateClass(
        [] { return rowsOf<WallAchievementCell>(taskMgr().GetWallAchievement()); });
    taskMgr().addModuleEventListener(this, [this](const TaskChange &) { refresh(); });
    gViewEvent().on(this, {event_AchievementMedal_success, event_medal_activate_back, event_other_medal_back},
                    [this] { refresh(); });
    // This comes last because it draws through the delegates and sends the request whose answer
    // the listeners wait for.
    switchTo(MedalTab);
}

void WallController::askForMedals() const
{
    if (other)
        taskMgr().reqOtherAchievementMedal(other);
    else
        taskMgr().reqAchievementMedalList();
}

void WallController::switchTo(int tab)
{
    if (tab == MedalTab)
        askForMedals();
    medal_tab->setVisible(tab == MedalTab);
    achievements->setVisible(tab == AchievementTab);
    (tab == MedalTab ? *medals : *achievements).refreshView();
    // hasIdleMedal looks at the player's own medals, so the mark is kept off another player's
    // wall.
    tabs->setNewIcon(MedalTab, !other && hasIdleMedal());
}

void WallController::refresh()
{
    (medal_tab->isVisible() ? *medals : *achievements).refreshWithLine();
    tabs->setNewIcon(MedalTab, !other && hasIdleMedal());
}

std::vector<TableRow> WallController::medalRows() const
{
    std::vector<TableRow> cells;
    for (const Medal &medal : other ? taskMgr().GetOtherWallMedal(other) : taskMgr().GetWallMedal())
        cells.push_back(tableRow<WallMedalCell>(WallMedalCell::Entry{medal, !other}));
    // Three cells of 180 take 540 of the 620 width.
    return gridRows(std::move(cells),
                    {.numofLines = 3, .cellHeight = 230, .cellWidth = 180, .sinTableWidth = 620});
}
