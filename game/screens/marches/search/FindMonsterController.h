#pragma once
#include "game/screens/marches/search/FindBottomLayer.h"
#include "game/screens/marches/search/FindLists.h"
#include "game/ui/PlacePage.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// Looks for monsters, fields and cities around the player's own, a tab each.
class FindMonsterController : public PlacePage
{
public:
    explicit FindMonsterController(FindBottomLayer::Mode first = FindBottomLayer::Monsters)
        : PlacePage("map_table.csb"), first(first)
    {
    }

private:
    void loadView() override;
    void btnTabCheck(FindBottomLayer::Mode);
    Ref<FindListLayer> makeList(FindBottomLayer::Mode, Size room);
    void refreshTimeView();

    const FindBottomLayer::Mode first;
    Ref<FindBottomLayer> bar;
    FindListLayer *list = nullptr; // of the chosen tab

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_lists{this, "panel_lists"};
    Part<Node> panel_bar{this, "panel_bar"};
};
