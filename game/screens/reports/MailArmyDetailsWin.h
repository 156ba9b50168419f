#pragma once
#include "engine/widget/ListView.h"
#include "game/model/reports/BattleReport.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// An army of a report kind by kind and, for the player's own, what the battle brought or cost.
class MailArmyDetailsWin : public SimpleControllerBase
{
public:
    explicit MailArmyDetailsWin(TroopTotals troops, ObjectCounts resourceList = {}, bool win = true);

private:
    void loadView() override;
    void setResource(ListView &) const;

    const TroopTotals troops;
    ObjectCounts resourceList;
    const bool win;
    Part<TableViewController> list{this, "list"};
};
