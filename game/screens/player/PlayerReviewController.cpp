/*
 * Shows the comments on one player's wall and lets the wall's owner delete them. The constructor
 * requests the wall; when it arrives, the list gets its row source, and later arrivals only
 * refresh it. Each row joins a comment with its author's VIP level, so changes to an author's
 * record refresh the list too. Visitors get a button for writing, while on the own wall a tap on a
 * comment asks whether to delete it.
 */
#include "game/screens/player/PlayerReviewController.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/PlayInputDiscussController.h"
#include "game/ui/UINavigationController.h"

// Shared by ReviewRow::height() and the cell's constructor: the table needs a row's height apart
// from any cell, and both must reckon with the same room for the text.
static constexpr CommentCell::Room usual{108, {568, 30}};

double ReviewRow::height() const
{
    return PlayerReviewCell::heightOf(message.content, usual);
}

PlayerReviewCell::PlayerReviewCell() : CommentCell(usual)
{
    load("pin_run_huandong.csb");
    panel_cell->onTap([this] { askToDelete(); });
}

void PlayerReviewCell::setData(const ReviewRow &data)
{
    row = data;
    write(row.message.content);
    lab_name->setText(row.message.playerName);

    // The badge, if there is one, stands before the name.
    img_vip->setVisible(row.vipLv > 0);
    lab_vip->setText("VIP " + std::to_string(row.vipLv));
    const bool mirrored = layouts().isRightToLeft();
    // Measured from the content label, not from the name itself, so that repeated calls don't push
    // the name further. With start at 100 and a badge 40 wide, the name goes to 148, or to 52 when
    // mirrored; without a badge it stays at 100.
    const double start = lab_content->position().x;
    const double badge = row.vipLv > 0 ? img_vip->width() + 8 : 0;
    lab_name->setPosition(mirrored ? start - badge : start + badge, lab_name->position().y);
}

void PlayerReviewCell::askToDelete() const
{
    // Taps are ignored on other players' walls and for a comment whose ID is still zero.
    if (row.wallOwner != playerMgr().GetPlayerid() || !row.message.messageID)
        return;
    ask(i18n("btn_tittle_notity"), i18n("tip_delete_comment"),
        [id = row.message.messageID] { commentMgr().DelComment(id); });
}

PlayerReviewController::PlayerReviewController(std::int64_t playerID) : playerID(playerID)
{
    setTitle(i18n("player_info_btn_review"));
    gViewEvent().on(this, event_refresh_comment_list, [this](const WallLoaded &wall) {
        if (wall.PlayerID == this->playerID)
            wallLoaded();
    });
    // Who has VIP shows when the authors' data have come.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        // Before the wall has loaded, the list has no row source to refresh.
        if (loaded && hasWritten(change.PlayerID))
            list->refreshWithLine();
    });
    commentMgr().RequestOtherComments(playerID);
}

void PlayerReviewController::viewDidLoad()
{
    const bool own = playerID == playerMgr().GetPlayerid();
    load(own ? "table_page.csb" : "review_page.csb");
    // Hidden until the wall is here, as only then is it known whether there are comments.
    nothing->setVisible(false);
    // The own wall uses another layout and needs neither the writing button nor the jump to the
    // top.
    if (own)
        return;
    part<CommonBottomLayer>("bottom").setButtons(
        {{i18n("alliance_review"), [this] { openOver<PlayInputDiscussController>(playerID); }}});
    commentMgr().addModuleEventListener(
        this, [this](auto &) { list->tableView().jumpToTop(); }); // where his own comment comes
}

void PlayerReviewController::wallLoaded()
{
    if (loaded) {
        list->refreshWithLine();
    } else {
        loaded = true;
        list->setDelegateClass([this] { return GetAllResourceCell(); });
        list->setWhenEmpty(*nothing);
    }
}

bool PlayerReviewController::hasWritten(std::int64_t player) const
{
    const auto *wall = commentMgr().GetComments(playerID);
    return wall && std::ranges::find(*wall, player, &PlayerComment::playerID) != wall->end();
}

TableViewController::Rows PlayerReviewController::GetAllResourceCell()
{
    TableViewController::Rows rows;
    const auto *wall = commentMgr().GetComments(playerID);
    for (const PlayerComment &comment : wall ? *wall : std::vector<PlayerComment>()) {
        const PlayerData *author = otherMgr().GetPlayerData(comment.playerID);
        // An author without a record or without active VIP gets level 0, which hides the badge.
        const ReviewRow row{comment, playerID, author && author->vipBuff ? author->vipLv : 0};
        rows.push_back(
            tableRow<PlayerReviewCell>(row, {.cellHeight = row.height(), .objID = comment.messageID}));
    }
    return rows;
}
