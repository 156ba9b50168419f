#pragma once
#include "game/model/reports/BattleReport.h"
#include <string>
#include <vector>

// One bonus of two armies that fought each other. An enemy who lacks it has 0.
struct ComparedBonus {
    std::string name;
    double own = 0, enemy = 0;
    double difference() const;
};

// What their heroes brought, and what their cities brought.
std::vector<ComparedBonus> getMoreInfo(const ReportArmy &own, const ReportArmy &enemy);
std::vector<ComparedBonus> getMoreBuffInfo(const ReportArmy &own, const ReportArmy &enemy);
