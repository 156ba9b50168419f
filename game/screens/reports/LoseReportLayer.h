#pragma once
#include "game/core/ViewEvent.h"
#include "game/screens/reports/BattlePopup.h"

inline constexpr ViewEvent<> event_Jump_To_Equip, event_Jump_To_Hero, event_Jump_To_Arm;

// A battle was lost: against whom, and three ways to get stronger.
class LoseReportLayer : public BattlePopup
{
public:
    explicit LoseReportLayer(const BattleReport &);

private:
    void playOpenAction();
    void leave() override;
};
