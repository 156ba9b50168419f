#pragma once
#include "game/model/reports/BattleReport.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// All who fought on one side for the throne, with their heroes and gains. One at a time unfolds to its
// troops.
class MailThroneArmyDetailsWin : public SimpleControllerBase
{
public:
    explicit MailThroneArmyDetailsWin(ReportArmies armies) : armies(std::move(armies)) {}

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();
    void reloadItem(const ReportArmy &);

    const ReportArmies armies;
    const ReportArmy *unfolded = nullptr;
    Part<TableViewController> list{this, "list"};
};
