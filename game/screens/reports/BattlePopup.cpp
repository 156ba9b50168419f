/*
 * Fills in the rival's name and, if the player's own army fared badly, one line about its wounded.
 * The line is chosen once, while the popup is built.
 */
#include "game/screens/reports/BattlePopup.h"
#include "engine/base/find.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/PlayerMgr.h"

BattlePopup::BattlePopup(const char *layout, const BattleReport &report, const char *sound)
{
    load(layout, sound);
    closeOnBack();
    lab_rival->setText(i18n("rival_text", {{"name", report.rivalName()}}));
    const auto tell = [this](const char *fate, std::int64_t count) {
        part("panel_fate").setVisible(true);
        part<Label>("lab_fate").setText(i18n(fate, {{"count", convertkDecimalStyle(count)}}));
    };
    // Null when the player has no army in the report, and then no fate is told.
    const auto *own = findBy(report.myArmyList(), playerMgr().GetPlayerid(), &ReportArmy::id);
    // Troops without a bed come first and are told even after a win. The wounded are mentioned
    // just after a battle that wasn't won.
    if (own && own->withoutBed > 0)
        tell("no_bed_tip", own->withoutBed);
    else if (own && own->totalArmy.wounded > 0 && !report.win)
        tell("wounded_tip", own->totalArmy.wounded);
}
