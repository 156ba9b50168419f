/*
 * Fills a report's side panel with the hunted monster's name, portrait, description and remaining
 * strength.
 */
#include "game/screens/reports/MailMonsterLayer.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/phrases.h"

MailMonsterLayer::MailMonsterLayer(BattleReportPtr hunt) : ReportSidePanel(std::move(hunt), false)
{
    load("mail_monster.csb");
    lab_tittle_army->setText(info().name);
    showFighter(*portrait, info().id);
    const TroopTotal &strength = armies().front().totalArmy;
    lab_life->setText(outOf(strength.survive, strength.total));
    // The divisor is at least 1, so a total of zero does not divide by zero.
    bar_life->setPercent(100.0 * double(strength.survive) /
                         double(std::max<std::int64_t>(strength.total, 1)));
    lab_desc->setText(DescriptionLT::GetDes(info().id));
}
