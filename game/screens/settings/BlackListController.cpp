#include "game/screens/settings/BlackListController.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/ui/WaitingView.h"

BlackListCell::BlackListCell()
{
    UseCSBFile("black_list_cell.csb");
    btn_revoke->setText(i18n("btn_title_revoke"), "button_small");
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

BlackListController::BlackListController()
{
    setTitle(i18n("alliance_right_2"));
}

void BlackListController::viewDidLoad()
{
    load("table_page.csb");
    list->setWhenEmpty(*nothing, {i18n("none_blacklist")});
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    gViewEvent().on(this, event_blacklist_remove, [this] { list->refreshWithLine(); });
}

TableViewController::Rows BlackListController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    for (const std::int64_t player : commentMgr().getBlackList())
        rows.push_back(tableRow<BlackListCell>(player));
    return rows;
}
