#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/reports/BattleReport.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include <string>
#include <string_view>

// What all panels of a report's side have: a band in the side's colour, where it stood and its power.
class ReportSidePanel : public LayoutNode
{
protected:
    ReportSidePanel(BattleReportPtr report, bool own) : report(std::move(report)), own(own) {}
    void load(std::string_view layout);

    const ReportSide &info() const { return own ? report->myInfo() : report->enemyInfo(); }
    const ReportArmies &armies() const { return own ? report->myArmyList() : report->enemyArmyList(); }
    bool isNPC() const { return !own && report->isNPC; }

    const BattleReportPtr report;
    const bool own;
    Part<Label> lab_tittle_army{this, "lab_tittle_army"};
    Part<Panel> btn_tiaozhuan{this, "btn_tiaozhuan"};

private:
    Part<Panel> band{this, "Image_13"};
    Part<Label> lab_point_my{this, "lab_point_my"}, lab_power_my{this, "lab_power_my"};
};

// A player, a monster or the guards of the throne.
void showFighter(PlayerPortrait &, std::int64_t id);
void showHero(PlayerPortrait &, std::int64_t kind);
// "none" for an army without one.
std::string heroNameOrNone(std::int64_t kind);
