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
    const auto *own = findBy(report.myArmyList(), playerMgr().GetPlayerid(), &ReportArmy::id);
    if (!own || own->withoutBed == 0)
        return;
    part("panel_no_bed").setVisible(true);
    part<Label>("lab_no_bed").setText(i18n("no_bed_tip", {{"count", convertkDecimalStyle(own->withoutBed)}}));
}
