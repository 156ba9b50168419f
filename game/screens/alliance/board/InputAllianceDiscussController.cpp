/*
 * One text entry page with two uses, chosen by isThrone at construction: a message on an
 * alliance's board or the notice of the throne war. The flag picks both the texts and width limit
 * in lookOf and the request in post, so the two choices have to stay in step.
 */
#include "game/screens/alliance/board/InputAllianceDiscussController.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/throne/ThroneLT.h"
#include "game/screens/alliance/AlliancePage.h"

namespace
{
// A free function, because its result is needed for the base class, before the page's own members
// exist.
TextEntryPage::Look lookOf(bool isThrone)
{
    if (isThrone)
        return {i18n("input_Throne_discuss"), i18n("Throne_please_input_discuss"), i18n("btn_announcement"),
                ThroneLT::NoticeWidth, WarTent};
    return {i18n("input_discuss"), i18n("alliance_please_input_discuss"), i18n("alliance_discuss_review"),
            AllianceRights::BoardMessageWidth, WarTent};
}
}

InputAllianceDiscussController::InputAllianceDiscussController(std::int64_t aid, bool isThrone)
    : TextEntryPage(lookOf(isThrone)), aid(aid), isThrone(isThrone)
{
}

void InputAllianceDiscussController::post(const std::string &text)
{
    // The notice belongs to no alliance, so aid isn't used on this way.
    if (isThrone)
        throneWarMgr().ReqBattleNoticeUpdate(text);
    else
        allianceBoardMgr().LeaveAllianceMessage(text, aid);
}
