/*
 * Runs the recruiting page, where three tabs share one table. The open tab, and on the first tab a
 * player found by his id, decide which rows GetAllResourceCell returns. switchTo and showFound
 * change these and make the table ask again. A search goes out by id and comes back as an event,
 * which counts only while it still fits the last id and the tab.
 */
#include "game/screens/alliance/members/AllianceApplicationController.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/alliance/members/AllianceApplicationCell.h"
#include <charconv>

AllianceApplicationController::AllianceApplicationController(Tab first) : type(first)
{
    setTitle(i18n("alliance_application_manage"));
    allianceBaseMgr().requestalliancextinfo();
}

void AllianceApplicationController::loadView()
{
    load("alliance_application_page.csb");
    search->box().setPlaceholder(i18n("alliance_please_input_player_id"));
    search->box().setDigitsOnly(true);
    search->setViewCallback([this](const std::string &typed) { searchFor(typed); });
    search->addReturnListener([this](const std::string &typed) { searchFor(typed); });
    search->setCancelCallback([this] { showFound(0); });
    gViewEvent().dispatch(event_editbox_enable_change);

    list->setDelegateClass([this] { return GetAllResourceCell(); });
    tabs->setTitle(
        {i18n("alliance_send_invitation"), i18n("alliance_application"), i18n("alliance_invited_player")},
        [this](int tab) { switchTo(tab); });
    // Comes last, when the list has its source and the bar its callback, and opens the tab the
    // constructor was given.
    tabs->switchTab(type);
}

void AllianceApplicationController::viewDidLoad()
{
    // Neighbours that arrive while another tab is open aren't drawn; switching back asks for them
    // again.
    gViewEvent().on(this, event_refresh_neighbor_list, [this] {
        if (type == Invite)
            list->refreshWithLine();
    });
    gViewEvent().on(this, event_search_playerinfo_success,
                    [this](const PlayerSearch &answer) { searched(answer); });
    allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &change) {
        if (change.aid != allianceBaseMgr().GetAllianceID())
            return;
        // The neighbours have to be asked for, and the list is redrawn when
        // event_refresh_neighbor_list comes. The other two tabs read the alliance's own lists and
        // can be redrawn at once.
        if (type == Invite) // whoever has applied isn't one of them any more
            allianceBoardMgr().ReqNeighborList();
        else
            list->refreshWithLine();
    });
}

void AllianceApplicationController::switchTo(int tab)
{
    type = tab;
    if (type == Invite) // whom he has accepted meanwhile isn't one of them any more
        allianceBoardMgr().ReqNeighborList();
    search->setVisible(type == Invite);
    search->box().close();
    const Size room = list->parent()->size();
    // The search field takes its height from the list on the first tab only. In a parent 800 high
    // with a field of 90 the list gets 710 there, and 800 on the others.
    list->setContentSize({room.width, room.height - (type == Invite ? search->height() : 0)});
    // Forgets the player found before the switch and redraws the list for the new tab.
    showFound(0);
}

void AllianceApplicationController::searchFor(const std::string &typed)
{
    if (typed.empty())
        return;
    // from_chars leaves the number alone when it reads no digits or the value overflows, so this 0
    // leads to the error below. 12345 is looked up, a number of twenty nines isn't.
    searchID = 0;
    std::from_chars(typed.data(), typed.data() + typed.size(), searchID);
    if (searchID > 0)
        otherMgr().reqPlayerByID(searchID);
    else
        ErrHandle::Handle(Err_Alliance_No_Player);
}

void AllianceApplicationController::searched(const PlayerSearch &answer)
{
    // A failure is reported on whichever tab is open. A find is dropped if the tab has changed or
    // another id was searched since: after a search for 7, the late answer for 5 does nothing.
    if (answer.err != Err_None)
        ErrHandle::Handle(answer.err);
    else if (answer.playerID == searchID && type == Invite)
        showFound(searchID);
}

void AllianceApplicationController::showFound(std::int64_t player)
{
    // Has to be set before the refresh, since GetAllResourceCell reads it.
    found = player;
    search->setBtnState(found ? AllianceSearchView::State::Cancel : AllianceSearchView::State::View);
    list->refreshView();
}

TableViewController::Rows AllianceApplicationController::GetAllResourceCell() const
{
    if (type == Applications)
        return playerRows(AllianceApplicationCell::Applicant, AllianceLogic::GetAllianceApplyList());
    if (type == Invitations)
        return playerRows(AllianceApplicationCell::Invited, AllianceLogic::GetAllianceInviteList());
    return playerRows(AllianceApplicationCell::Stranger,
                      found ? std::vector{found} : allianceBoardMgr().GetNeighborList());
}
