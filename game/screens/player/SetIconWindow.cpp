/*
 * Lists the portraits in a grid and passes a tapped one to the player manager. The window doesn't
 * move the mark itself: the manager's ICON change refreshes the list, which builds its rows anew.
 */
#include "game/screens/player/SetIconWindow.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/widgets/IconCellLayer.h"
#include "game/ui/widgets/SingleTableCon.h"

SetIconWindow::SetIconWindow()
    : WindowBase({.title = i18n("more_help_seticon"), .wType = WindowType::Medium}),
      list(
          make<TableViewController>(Size{getViewSize().width, getViewSize().height - 40}, GetAllResourceCell))
{
    addToWindowBottom(list);
    playerMgr().addObjectIDEventListener(this, ICON, 0,
                                         [this](const ObjectChange &) { list->refreshWithLine(); });
}

// Static, because the constructor hands it to the table while the window's members are still being
// set up. The mark is worked out on each call by comparing with the current icon.
TableViewController::Rows SetIconWindow::GetAllResourceCell()
{
    TableViewController::Rows cells;
    for (const int icon : PlayerLT::GetAllIcon())
        cells.push_back(tableRow<IconCellLayer>(
            PortraitChoice{icon, PlayerLT::GetIcon(icon), PlayerLT::GetIconBg(icon),
                           icon == playerMgr().GetIcon(), [](int chosen) { playerMgr().SetIcon(chosen); }}));
    return gridRows(std::move(cells),
                    {.numofLines = 3, .cellHeight = 165, .cellWidth = 150, .sinTableWidth = 550});
}
