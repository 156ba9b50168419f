#include "game/screens/player/PlayerReviewController.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/chat/ChatMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/PlayInputDiscussController.h"
#include "game/ui/UINavigationController.h"

PlayerReviewCell::PlayerReviewCell()
{
    UseCSBFile("pin_run_huandong.csb");
    btn_translate->onTap([this] { translate(); });
    panel_cell->setPressFeedback(false);
    panel_cell->onTap([this] { askToDelete(); });
}

void PlayerReviewCell::setData(const ReviewRow &data)
{
    row = data;
    translated = false;
    translation.end();
    lab_name->setText(row.message.playerName);
    lab_content->setText(row.message.content);
    btn_translate->setText(i18n("btn_translate"), "button_small");

    // The badge, if there is one, stands before the name.
    img_vip->setVisible(row.vipLv > 0);
    lab_vip->setText("VIP " + std::to_string(row.vipLv));
    const bool mirrored = layouts().isRightToLeft();
    const double start = lab_content->position().x;
    const double badge = row.vipLv > 0 ? img_vip->width() + 8 : 0;
    lab_name->setPosition(mirrored ? start - badge : start + badge, lab_name->position().y);
}

void PlayerReviewCell::translate()
{
    translated = !translated;
    translation.end();
    if (!translated)
        return lab_content->setText(row.message.content);
    lab_content->setText(i18n("chat_translate"));
    translation = gViewEvent().on(event_chat_message_translate_refresh, [this](const Translation &result) {
        if (result.realContent == row.message.content)
            lab_content->setText(result.text);
    });
    chatMgr().requestTranslate(row.message.content);
}

void PlayerReviewCell::askToDelete() const
{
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
        if (loaded && hasWritten(change.PlayerID))
            list->refreshWithLine();
    });
    commentMgr().RequestOtherComments(playerID);
}

void PlayerReviewController::viewDidLoad()
{
    const bool own = playerID == playerMgr().GetPlayerid();
    load(own ? "table_page.csb" : "review_page.csb");
    nothing->setVisible(false);
    if (own)
        return;
    find<CommonBottomLayer>("bottom")->setButtons(
        {{i18n("alliance_review"),
          [this] { openOver<PlayInputDiscussController>("PlayInputDiscussController", playerID); }}});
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
        rows.push_back(tableRow<PlayerReviewCell>(
            ReviewRow{comment, playerID, author && author->vipBuff ? author->vipLv : 0}));
    }
    return rows;
}
