#pragma once
#include "game/model/reports/BattleReport.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// The bonuses of two armies that met, side by side: first their heroes', then their cities'.
class MailCombatContrast : public SimpleControllerBase
{
public:
    MailCombatContrast(ReportArmy own, ReportArmy enemy) : own(std::move(own)), enemy(std::move(enemy)) {}

private:
    void loadView() override;
    void showArmy(const ReportArmy &, const char *portrait, const char *name);
    TableViewController::Rows GetAllResourceCell() const;

    const ReportArmy own, enemy;
    Part<TableViewController> list{this, "list"};
};
