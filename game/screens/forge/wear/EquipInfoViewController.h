#pragma once
#include "game/screens/forge/EquipCell.h"
#include "game/screens/forge/EquipCompareLayer.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/ui/widgets/TableViewController.h"
#include <optional>

// The pieces that suit one slot of a hero, each compared with the one that is worn there: the player puts one
// on, or takes the worn one off.
class EquipInfoViewController : public SmithyPage
{
public:
    // Slots count from 1.
    EquipInfoViewController(ObjectId hero, int slot);

private:
    void loadView() override;
    void selectDefault();
    TableViewController::Rows GetAllResourceCell();
    void cellButtonCallBack(ObjectId);
    void loadEquipInfoLayer();
    void equipButtonCallBack();
    const EquipCardItem *selectedPiece() const;

    const ObjectId heroid;
    const int slot;
    City_Position pos = City_Position::Civilian;
    std::optional<ObjectId> equipid; // worn when the page opened
    std::optional<ObjectId> select_equipid;
    Ref<EquipCompareLayer> comparison;
    Part<TableViewController> Panel_Main{this, "Panel_Main"};
    Part<Node> img_TitleBg_4{this, "img_TitleBg_4"}, panel_piece{this, "panel_piece"};
    Part<Label> lab_name{this, "lab_name"}, lab_level{this, "lab_level"}, lab_owner{this, "lab_owner"};
    Part<Button> btn_help{this, "btn_help"}, btn_insert{this, "btn_insert"}, btn_gem{this, "btn_gem"},
        btn_wear{this, "btn_wear"};
};
