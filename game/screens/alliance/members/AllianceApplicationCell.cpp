/*
 * Draws one player's row and carries out what its buttons order. The row's type, set by setData,
 * decides which buttons are seen and what the single button says and does. playerRows makes such
 * rows for the recruiting, blocking and handover lists, and refreshing those lists is left to
 * their pages.
 */
#include "game/screens/alliance/members/AllianceApplicationCell.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"

namespace
{
void askToHandOver(std::int64_t heir)
{
    const std::string question = i18n("alliance_demise_notity", {{"name", otherMgr().nameOf(heir)}});
    // The heir's id is captured by value, so the answer still concerns him if the cell has
    // meanwhile been given another player.
    ask(i18n("btn_tittle_notity"), question, [heir] {
        allianceBaseMgr().Demise(heir);
        popToMain();
    });
}
}

AllianceApplicationCell::AllianceApplicationCell()
{
    UseCSBFile("guan_li_yao_qin_pinbi.csb");
    btn_single->onTap([this] { singleTapped(); });
    btn_agree->onTap([this] {
        WaitingView::startWaiting(&*btn_agree);
        allianceBaseMgr().AgreeApply(player());
    });
    btn_refuse->onTap([this] {
        WaitingView::startWaiting(&*btn_refuse);
        allianceBaseMgr().RejectApply(player());
    });
}

void AllianceApplicationCell::setData(const Row &row)
{
    type = row.type;
    for (Button *button : {&*btn_single, &*btn_agree, &*btn_refuse})
        button->setTakes(row.pid);
    // Visibility is set both ways for each part, so a cell filled again with another type keeps
    // nothing of the old one. An applicant gets two buttons, the other types the single one.
    btn_agree->setVisible(type == Applicant);
    btn_refuse->setVisible(type == Applicant);
    lab_state->setVisible(type == Invited);
    btn_single->setVisible(type != Applicant);
    btn_single->setPicture(type == Stranger ? "btn_green.png" : "btn_quiet.png");
    // Invited and Blocked share the last text; singleTapped tells them apart.
    btn_single->setText(type == Stranger ? i18n("btn_title_invite")
                        : type == Heir   ? i18n("btn_title_demise")
                                         : i18n("btn_title_revoke"),
                        "button_small");
    setPlayer(row.pid);
}

void AllianceApplicationCell::showPlayer(const PlayerData &data)
{
    lab_power->setText(labelled(i18n("hero_power"), convertSousandToK(double(data.power))));
    lab_kill->setText(labelled(i18n("killed_num"), convertSousandToK(double(data.kills))));
}

void AllianceApplicationCell::singleTapped()
{
    // Leaves before the waiting starts, because a question comes first and nothing is sent if it
    // is declined.
    if (type == Heir)
        return askToHandOver(player());
    WaitingView::startWaiting(&*btn_single);
    // The last branch is meant for Blocked: Heir has returned above, and an Applicant doesn't see
    // this button. A new type would end up there too.
    if (type == Stranger)
        allianceBaseMgr().InvitePlayer(player());
    else if (type == Invited)
        allianceBaseMgr().CancelInvitePlayer(player());
    else
        allianceBaseMgr().RemoveFromBlackList(player());
}

TableViewController::Rows playerRows(AllianceApplicationCell::Type type,
                                     const std::vector<std::int64_t> &players)
{
    TableViewController::Rows rows;
    // Keeps the order given. With players 5, 7 and 9 and the own id 7, the rows are 5 and 9.
    for (const std::int64_t pid : players)
        if (pid != playerMgr().GetPlayerid())
            rows.push_back(
                tableRow<AllianceApplicationCell>(AllianceApplicationCell::Row{type, pid}, {.objID = pid}));
    return rows;
}
