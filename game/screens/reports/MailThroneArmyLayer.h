#pragma once
#include "game/screens/reports/ReportSidePanel.h"
#include "game/ui/widgets/AllianceBadge.h"

// One side of a battle for the throne: its alliance, and its players two at a time with the power they lost.
class MailThroneArmyLayer : public ReportSidePanel
{
public:
    MailThroneArmyLayer(BattleReportPtr, bool own);

private:
    void initData();
    Ref<Node> addPageViewCell(int page) const;
    void btnLookCheck();

    Part<Button> btn_look{this, "btn_look"};
    Part<Node> img_alliance{this, "img_alliance"}, panel_players{this, "panel_players"};
    Part<AllianceBadge> panel_badge{this, "panel_badge"};
};
