/*
 * Declares the page of one building's troops, whose state is the chosen troop and the lists that
 * go with it. The constructor settles the lists, the wheel changes the choice through
 * selectItem(), and the methods from initData() down redraw the parts from that choice.
 */
#pragma once
#include "game/screens/troops/TrainingPanel.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/screens/troops/TroopStars.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>
#include <vector>

// What a building trains: its troops on a wheel, the chosen one in full, and under it the training or what
// keeps the player from it.
class CampProductView : public LayoutNode
{
public:
    CampProductView(std::int64_t buildingKind, Size);

private:
    void addWheel();
    void listen();
    void onCleanup() override;

    void selectItem(int position);
    void refreshCircle();
    void initData();
    void showFigure();
    void refreshLevel();
    void showLock();
    void showFragments();
    void refreshEffects();
    void btnGotoUnlock();

    // The building kind is part of the key, so each kind of building reopens at its own last
    // troop.
    std::string rememberedKey() const { return std::to_string(buildingKind) + "TroopID"; }

    const std::int64_t buildingKind;
    // Both are read once, when the page is built, and stay as they are until it is made again.
    const std::vector<std::int64_t> troopsID, notOpenTroops;
    // 0 until the wheel makes its first choice, so that choice counts as a change and draws the
    // figure.
    std::int64_t curTroopID = 0;
    // Runs parallel to troopsID, index for index; refreshCircle() relies on it.
    std::vector<Ref<TroopIcon>> armyCellList;

    Part<TrainingPanel> training{this, "training"};
    Part<Node> panel_wheel{this, "panel_wheel"}, panel_figure{this, "panel_figure"},
        panel_number{this, "panel_number"}, panel_locked{this, "panel_locked"},
        panel_cond{this, "panel_cond"}, Panel_newTroop{this, "Panel_newTroop"},
        effect_training{this, "effect_training"}, effect_workshop{this, "effect_workshop"},
        effect_strengthen{this, "effect_strengthen"};
    Part<TroopStars> panel_star{this, "panel_star"};
    Part<Sprite> img_baseBottom{this, "img_baseBottom"}, img_icon{this, "img_icon"},
        img_icon_bg{this, "img_icon_bg"};
    Part<Label> lab_army{this, "lab_army"}, lab_level{this, "lab_level"},
        lab_solider_num{this, "lab_solider_num"}, label_cond{this, "label_cond"},
        lab_newTroopDesc{this, "lab_newTroopDesc"}, lab_newTroopNeed{this, "lab_newTroopNeed"};
    Part<Button> btn_army_info{this, "btn_army_info"}, btn_strengthen{this, "btn_strengthen"},
        btn_goto_unlock{this, "btn_goto_unlock"}, btn_notOpen{this, "btn_notOpen"};
};
