/*
 * Listens for new letters and opens the popup of victory or defeat when one of them carries a
 * battle's result. tellOfBattle() sifts the changes and picks the moment, showPopup() picks the
 * queue and the kind of popup.
 */
#include "engine/files/Preferences.h"
#include "engine/tree/Stage.h"
#include "game/core/global.h"
#include "game/model/mail/MailMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/reports/LoseReportLayer.h"
#include "game/screens/reports/WinReportLayer.h"
#include "game/ui/popWinManagerController.h"
#include <string>

namespace
{
void showPopup(const BattleReportPtr &report)
{
    // The queue gets a recipe, not a finished popup, so the layer is made when the queue calls for
    // it. The lambda shares the report and so keeps it alive until then.
    const auto popup = [report]() -> Ref<Node> {
        if (report->win)
            return make<WinReportLayer>(*report);
        return make<LoseReportLayer>(*report);
    };
    if (newGuideMgr().isWaitingFor(GuidePlace::MarchButton)) // a guide has sent him into this battle
        popupQueue().addToWindow(popup);
    else
        popupQueue().addAfterGuide(popup);
}

void tellOfBattle(const MailChange &change)
{
    // Changes other than an added letter leave mail null and end at the check below, as do letters
    // without a battle.
    const MailPtr mail = change.type == OperateType::ADD ? mailMgr().GetMailItem(change.mailID) : nullptr;
    const BattleReportPtr report = mail ? mail->battleResult() : nullptr;
    // The setting is kept under the player's id, and without an entry it counts as "on".
    if (!report ||
        preferences().text("battle_setting" + std::to_string(playerMgr().GetPlayerid()), "on") != "on")
        return;
    constexpr double Fall = 2; // on the map one sees the beaten fall first, and the army turn home
    Node *scene = stage().scene();
    if (scene && !global().inMainCity)
        scene->after(Fall, [report] { showPopup(report); });
    else
        showPopup(report);
}
}

void reportsScreens()
{
    mailMgr().addModuleEventListener(tellOfBattle).detach();
}
