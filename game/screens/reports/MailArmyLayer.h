#pragma once
#include "game/screens/reports/MailArmyCellLayer.h"
#include "game/screens/reports/ReportSidePanel.h"

// One army in a report: whose it is, its hero, and how its troops fared.
class MailArmyLayer : public ReportSidePanel
{
public:
    MailArmyLayer(BattleReportPtr, bool own, int place);

private:
    const ReportArmy &army() const { return armies()[place]; }
    void initData();
    void showHeroName();
    void btnLookCheck();

    const int place; // in its side's list
    TroopTotalLabels totals{this};
    Part<Button> btn_look{this, "btn_look"};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_city_name_my{this, "lab_city_name_my"}, lab_hero_name{this, "lab_hero_name"},
        lab_level{this, "lab_level"}, lab_power{this, "lab_power"}, lab_exp{this, "lab_exp"},
        lab_destroyed{this, "lab_destroyed"};
};
