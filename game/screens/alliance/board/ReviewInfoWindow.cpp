/*
 * Offers what the player may do about a board entry: see its author, answer him, delete the entry
 * or block him. The constructor works out the rights once and enables each button accordingly;
 * they aren't looked at again while the window is open. Each button closes the window through
 * bindButton before its action runs.
 */
#include "game/screens/alliance/board/ReviewInfoWindow.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/PlayerPortrait.h"

ReviewInfoWindow::ReviewInfoWindow(std::int64_t aid, const BoardEntry &entry)
    : ChoiceWindow({.title = i18n("btn_title_manage"), .wType = WindowType::Custom, .Cheight = 470})
{
    using enum AllianceRights::Operation;
    const std::int64_t author = entry.playerID;
    // Without an alliance the own id can be 0, and two zeros would match; the first test keeps
    // that from counting as the own board.
    const bool ownBoard = aid > 0 && aid == allianceBaseMgr().GetAllianceID();
    const bool another = author != playerMgr().GetPlayerid();
    const bool blocked = ownBoard && AllianceLogic::CheckAllianceBlockList(aid, author);

    load("alliance_review_window.csb");
    part<PlayerPortrait>("portrait").setPlayer(author);
    part<Label>("lab_name").setText(entry.playerName);
    // A blocked author changes the button's text here, while the binding below disables it.
    part<Button>("btn_shield")
        .setText(blocked ? i18n("btn_title_shielde_already") : i18n("review_info_shield"), "button_small");
    // The actions capture ids by value, since entry is only a reference and they run long after
    // the constructor has returned.
    bindButton("btn_detail", true, [author] { pushPage(PlayerInfoPage, PlayerNo(author)); });
    bindButton("btn_reply", another, [author] { pushPage(MailSendPage, PlayerNo(author)); });
    // Deleting is tied to the right to approve applications, and unlike blocking it is also open
    // for the player's own entries.
    bindButton("btn_delete", ownBoard && allianceBaseMgr().CheckPositionAuthority(ApproveApply),
               [id = entry.messageID] { allianceBoardMgr().DelAllianceMessage(id); });
    // All four conditions must hold. The right is asked for with the author, so it can depend on
    // whom the player wants to block.
    bindButton("btn_shield",
               ownBoard && another && !blocked &&
                   allianceBaseMgr().CheckPositionAuthority(AddToBlackList, author),
               [author] { allianceBaseMgr().AddToBlackList(author); });
    for (const char *button : {"btn_delete", "btn_shield"})
        part<Button>(button).setTakes(entry.messageID);
}
