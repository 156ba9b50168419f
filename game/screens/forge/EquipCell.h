#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/qualities.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <optional>

struct EquipCardItem;

// What a hero wears in a slot, against which other pieces are measured.
struct WornPiece {
    int equipmaxLv = 0; // the hero's level
    int curEquipLv = 0;
    Colors curEquipColor = Colors::WHITE;
};

struct EquipChoice {
    ObjectId ObjectID;
    std::function<void()> btnlisten; // without it the cell takes no touches
    bool isSelected = false;
    bool hereEquip = false; // a better piece lies in the bag
    std::optional<WornPiece> worn;
};

// One piece of equipment in the frame of its quality, with its level and gems: in a grid, or on a hero.
//   auto cell = make<EquipCell>(EquipCell::Look::HeroSlot);
//   cell->setData({.ObjectID = piece});
//   cell->fillSlot(*img_weapon);
class EquipCell : public LayoutNode
{
public:
    enum class Look { List, HeroSlot };
    explicit EquipCell(Look = Look::List);

    void setData(const EquipChoice &);
    // Becomes a child of the node, and as large as it.
    void fillSlot(Node &);
    // Off: nothing but picture and frame.
    void setGemViewEnabled(bool on) { Panel_equipNormal->setVisible(on && look == Look::List); }
    ObjectId piece() const { return objectID; }
    Button &button() const { return *btn_equip; }

private:
    void showGems(const EquipCardItem *);

    const Look look;
    ObjectId objectID;
    Subscription changes;
    Part<Button> btn_equip{this, "btn_equip"};
    Part<Sprite> img_equip{this, "img_equip"}, img_equip_bk{this, "img_equip_bk"};
    Part<Node> Panel_equipNormal{this, "Panel_equipNormal"}, Panel_equipHero{this, "Panel_equipHero"},
        img_select{this, "img_select"}, img_moreEquip{this, "img_moreEquip"},
        img_pitchon{this, "img_pitchon"};
    Part<Label> lab_equip_level{this, "lab_equip_level"}, lab_equip_level_2{this, "lab_equip_level_2"};
};
