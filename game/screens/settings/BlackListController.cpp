/*
 * Lists the blocked players and lets each be unblocked. A row's button asks commentMgr to drop its
 * player; the removal event then makes the list fetch the ids again, so no row is taken out by
 * hand.
 */
#include "game/screens/settings/BlackListController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/widgets/rowsOf.h"

BlackListCell::BlackListCell()
{
    UseCSBFile("black_list_cell.csb");
    btn_revoke->setText(i18n("btn_title_revoke"), "button_small");
    // The player is read at the tap, so the button acts on whoever the row shows by then.
    btn_revoke->onTap([this] {
        WaitingView::startWaiting(&*btn_revoke);
        commentMgr().RemoveBlockList(player());
    });
}

void BlackListCell::showPlayer(const PlayerData &player)
{
    lab_power->setText(labelled(i18n("hero_power"), player.power));
    lab_kill->setText(labelled(i18n("killed_num"), player.kills));
}

void BlackListController::loadView()
{
    setTitle(i18n("alliance_right_2"));
    load("table_page.csb");
    list->setWhenEmpty(*nothing, {i18n("none_blacklist")});
    list->setDelegateClass([] { return rowsOf<BlackListCell>(commentMgr().getBlackList()); });
    gViewEvent().on(this, {event_blacklist_remove, event_Delete_Blacklist_Mail_Back},
                    [this] { list->refreshWithLine(); });
}
