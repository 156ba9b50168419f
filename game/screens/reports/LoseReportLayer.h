#pragma once
#include "game/screens/reports/BattlePopup.h"

// A battle was lost: against whom, and three ways to get stronger.
class LoseReportLayer : public BattlePopup
{
public:
    explicit LoseReportLayer(const BattleReport &);

private:
    void playOpenAction();
    void leave() override;
};
