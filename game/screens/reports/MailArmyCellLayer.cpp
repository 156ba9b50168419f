/*
 * Fills a report row for one kind of troops with its icon, its name and level, and four counts.
 * The counts go through TroopTotalLabels, which finds its labels by name in the layout of its
 * owner, so another layout with the same four names can use it too.
 */
#include "game/screens/reports/MailArmyCellLayer.h"
#include "game/core/text/NumberText.h"
#include "game/model/reports/reportLines.h"

TroopTotalLabels::TroopTotalLabels(Parts *owner)
    : lab_army_count(owner, "lab_army_count"),
      lab_injury_count(owner, "lab_injury_count"),
      lab_destroyed_count(owner, "lab_destroyed_count"),
      lab_live_count(owner, "lab_live_count")
{
}

void TroopTotalLabels::show(const TroopTotal &troops)
{
    lab_army_count->setText(convertNumberWithUnit(double(troops.total)));
    lab_injury_count->setText(convertNumberWithUnit(double(troops.wounded)));
    lab_destroyed_count->setText(convertNumberWithUnit(double(troops.death)));
    lab_live_count->setText(convertNumberWithUnit(double(troops.survive)));
}

void MailArmyCellLayer::setData(const TroopTotals::value_type &kind)
{
    const auto &[troopID, troops] = kind;
    img_troop->setTroop(troopID);
    lab_name->setText(troopNameWithLevel(troopID, troops.lv));
    totals.show(troops);
}
