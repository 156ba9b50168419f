#pragma once
#include "engine/widget/ScrollView.h"
#include "game/screens/reports/BattlePopup.h"

// A battle was won: against whom, and the loot, piece after piece.
class WinReportLayer : public BattlePopup
{
public:
    explicit WinReportLayer(const BattleReport &);

private:
    void playOpenAction();
    void loadItem();
    void addGuide(std::int64_t key, Node &cell);
    void lootSettled();
    void leave() override;
    void onCleanup() override;

    ObjectCounts loot;
    Part<Node> panel_light{this, "panel_light"}, img_light{this, "img_light"};
    Part<ScrollView> scroll_loot{this, "scroll_loot"};
};
