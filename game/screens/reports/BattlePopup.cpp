#include "game/screens/reports/BattlePopup.h"
#include "game/core/text/I18n.h"

BattlePopup::BattlePopup(const char *layout, const BattleReport &report, const char *sound)
{
    load(layout, sound);
    closeOnBack();
    lab_rival->setText(i18n("rival_text", {{"name", report.rivalName()}}));
}
