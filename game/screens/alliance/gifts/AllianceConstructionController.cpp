/*
 * Sets up a page with two welfare bars, one for logins and one for contributions. It keeps no data
 * itself: each bar reads its own track and follows later changes.
 */
#include "game/screens/alliance/gifts/AllianceConstructionController.h"
#include "engine/widget/ListView.h"
#include "game/core/text/I18n.h"
#include "game/screens/alliance/gifts/WelfareBar.h"
#include "game/ui/messages.h"

void AllianceConstructionController::loadView()
{
    setTitle(i18n("allianceBuild"));
    Node &root = load("alliance_welfare_page.csb");
    root.part<Button>("btn_rule").onTap([] {
        explain(i18n("alliance_attendance_title"), i18n("alliance_attendance_tip_3"), WindowType::Default);
    });
    auto &bars = root.part<ListView>("bars");
    // The words are text keys, not finished texts; the bar translates them when it fills its
    // labels.
    bars.addItem(make<WelfareBar>(
        alliancePayType::loginType,
        WelfareBar::Words{"alliance_attendance", "alliance_attendance_tip_2", "CurPotint_login"}));
    bars.addItem(make<WelfareBar>(
        alliancePayType::contributionType,
        WelfareBar::Words{"alliance_contribution", "alliance_contribution_tip", "CurPotint_loyal"}));
}
