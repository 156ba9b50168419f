/*
 * Hands the text typed on an entry page to commentMgr() as a comment on one player.
 */
#include "game/screens/player/PlayInputDiscussController.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/player/CommentMgr.h"
#include "game/rules/player/PlayerLT.h"

PlayInputDiscussController::PlayInputDiscussController(std::int64_t playerID)
    : TextEntryPage({i18n("input_discuss"), i18n("comment_content"), i18n("alliance_discuss_review")}),
      playerID(playerID)
{
}

void PlayInputDiscussController::post(const std::string &text)
{
    // A text caught by the keyword check brings up a message and goes no further, so nothing is
    // posted.
    if (PlayerLT::CheckLeachKeyWord(text))
        return say(i18n("tip_error_title"), i18n("reenter_because_of_shielded"));
    commentMgr().Comment(playerID, text);
}
