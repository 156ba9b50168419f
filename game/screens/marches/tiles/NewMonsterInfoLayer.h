#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/map/BlockData.h"
#include "game/ui/widgets/LayoutNode.h"

// A monster's card over the whole screen: what it is, what it may drop and, of one that wanders, how long it
// stays and how much life it has left. The player attacks it alone or with his alliance.
class NewMonsterInfoLayer : public LayoutNode
{
public:
    explicit NewMonsterInfoLayer(BlockPtr);

    void open();

private:
    void showRewards();
    void showLock();
    void showWandering();
    void rally();
    void onCleanup() override;

    const BlockPtr tile;

    Part<Panel> Panel_2{this, "Panel_2"};
    Part<Sprite> img_monster{this, "img_monster"};
    Part<Label> lab_name{this, "lab_name"}, lab_level{this, "lab_level"}, lab_desc{this, "lab_desc"},
        lab_pos{this, "lab_pos"}, lab_lock{this, "lab_lock"}, lab_time{this, "lab_time"},
        lab_close{this, "lab_close"};
    Part<Node> panel_rewards{this, "panel_rewards"}, panel_mark{this, "panel_mark"},
        panel_life{this, "panel_life"}, panel_bar{this, "panel_bar"};
    Part<Button> btn_attack{this, "btn_attack"}, btn_declare{this, "btn_declare"},
        btn_jumpToChat{this, "btn_jumpToChat"};
};
