#pragma once
#include "engine/widget/ProgressBar.h"
#include "game/screens/reports/ReportSidePanel.h"

// The monster in the report of a hunt: its character, and what is left of its strength.
class MailMonsterLayer : public ReportSidePanel
{
public:
    explicit MailMonsterLayer(BattleReportPtr);

private:
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<ProgressBar> bar_life{this, "bar_life"};
    Part<Label> lab_life{this, "lab_life"}, lab_desc{this, "lab_desc"};
};
