#pragma once
#include "engine/text/Label.h"
#include "game/model/reports/BattleReport.h"
#include "game/screens/troops/TroopIcon.h"

// The four numbers of "report_totals" in a layout.
class TroopTotalLabels
{
public:
    explicit TroopTotalLabels(Parts *owner);
    void show(const TroopTotal &);

private:
    Part<Label> lab_army_count, lab_injury_count, lab_destroyed_count, lab_live_count;
};

// Troops of one kind in a report: how many came, were wounded, died and survived.
class MailArmyCellLayer : public LayoutNode
{
public:
    MailArmyCellLayer() { UseCSBFile("you_jian_xian_qing.csb"); }
    void setData(const TroopTotals::value_type &);

private:
    TroopTotalLabels totals{this};
    Part<TroopIcon> img_troop{this, "img_troop"};
    Part<Label> lab_name{this, "lab_name"};
};
