/*
 * Shows an alliance's message board and leads to writing on it. The constructor asks for the
 * messages, the refresh event fills the list, and posting or deleting asks for them again. Writing
 * takes two steps: askToWrite gets a fresh block list, and write looks at it before the entry page
 * opens. Rows carry only ids, and each cell finds its own entry.
 */
#include "game/screens/alliance/board/AllianceReviewController.h"
#include "game/core/Wish.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/board/AllianceReviewCell.h"
#include "game/screens/alliance/board/InputAllianceDiscussController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"

// The members are initialised in the order of their declaration, so opens already sees the settled
// aid: with id 0 it compares the player's own alliance with itself and is true. On a foreign board
// it is true only if the way led through the player himself.
AllianceReviewController::AllianceReviewController(std::int64_t id, std::int64_t playerID)
    : aid(id ? id : allianceBaseMgr().GetAllianceID()),
      opens(aid == allianceBaseMgr().GetAllianceID() || playerID == playerMgr().GetPlayerid())
{
    setTitle(i18n("alliance_discuss"));
    allianceBoardMgr().LoadAllianceMessageBoard(0, aid);
}

void AllianceReviewController::viewDidLoad()
{
    load("review_page.csb");
    bottom->setButtons({{i18n("alliance_review"), [this] { askToWrite(); }}});
    nothing->setVisible(false); // until the server has said so
    list->setDelegateClass([this] { return GetAllResourceCell(); });

    // The words for an empty list are first handed over in reload, so they can't show before the
    // first refresh.
    gViewEvent().on(this, event_refresh_message_board, [this] { reload(); });
    gViewEvent().on(this, event_leave_message_board_success,
                    [this] { list->tableView().jumpToTop(); }); // where his own entry comes
    // The same success event has two listeners: one moves the list to the top, this one fetches
    // the messages with the new entry.
    gViewEvent().on(this, {event_leave_message_board_success, event_Delete_alliancemessage},
                    [this] { allianceBoardMgr().LoadAllianceMessageBoard(0, aid); });
}

void AllianceReviewController::reload()
{
    list->refreshWithLine();
    list->setWhenEmpty(*nothing, {i18n("alliance_board_empty")});
}

// The alliance may have blocked the player since its list came last.
void AllianceReviewController::askToWrite()
{
    WaitingView::startWaiting(&bottom->button(1));
    allianceBaseMgr().RsqAllianceBlockList(aid);
    // The check in write waits for the answer; made straight away, it would use the old block
    // list.
    whenGranted(this, [this] { write(); });
}

void AllianceReviewController::write() const
{
    if (AllianceLogic::CheckAllianceBlockList(aid))
        say(i18n("tip_error_be_screened"));
    else
        openOver<InputAllianceDiscussController>(aid);
}

TableViewController::Rows AllianceReviewController::GetAllResourceCell() const
{
    TableViewController::Rows rows;
    // The rows keep the order in which the manager lists the ids.
    for (const std::int64_t id : allianceBoardMgr().AllianceMessageList(aid)) {
        const AllianceReviewCell::Row row{aid, id, opens};
        // The height is measured for each row, since it depends on the length of the text; the
        // message id serves as the row's objID.
        rows.push_back(tableRow<AllianceReviewCell>(row, {.cellHeight = row.height(), .objID = id}));
    }
    return rows;
}
