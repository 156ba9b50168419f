#pragma once
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/troops.h"
#include <functional>
#include <vector>

// The bonuses of a type of troops, and what each hero in a post adds to them, one hero at a time.
class TroopInfoHeroLayer : public Node, public Parts
{
public:
    // It tells its list when its height has changed.
    TroopInfoHeroLayer(TroopType, double width, std::function<void()> resized);
    // Vindicators for traps; commanders and vindicators for the others.
    static std::vector<ObjectId> heroesFor(TroopType);

private:
    void turn(int by);
    void showHero();
    void showBonuses();

    const TroopType type;
    const std::vector<ObjectId> heroList;
    std::size_t curHeroIndex = 0;
    std::function<void()> resized;
    Ref<Node> head, table = make<Node>();
    Part<Node> panel_icon{this, "panel_icon"};
    Part<Label> lab_hero_name{this, "lab_hero_name"}, lab_position{this, "lab_position"},
        lab_hero_lv{this, "lab_hero_lv"};
    Part<Button> btn_left{this, "btn_left"}, btn_right{this, "btn_right"};
};
