#pragma once
#include "game/screens/tasks/TaskPage.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The player's medals and the achievements that earn them; of another player, only the medals to look at.
class WallController : public TaskPage
{
public:
    // 0 is the player himself.
    explicit WallController(PlayerNo player) : other(std::int64_t(player)) {}

private:
    enum Tab { MedalTab = 1, AchievementTab = 2 };

    void loadView() override;
    void askForMedals() const;
    void switchTo(int tab);
    void refresh();
    std::vector<TableRow> medalRows() const;

    const std::int64_t other;
    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> medal_tab{this, "medal_tab"};
    Part<TableViewController> medals{this, "medals"}, achievements{this, "achievements"};
};
