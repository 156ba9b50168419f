/*
 * Fills a cell from an EquipChoice: pictures come from the object id, while level, wearer and gems
 * need the piece that equipCardMgr finds for it. The Look decides which of two panels and sets of
 * gem marks is used. After setData the cell listens for changes of its piece and redraws the gems.
 */
#include "game/screens/forge/EquipCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/rules/goods/frames.h"

namespace
{
// The hero may wear it, and it is of a higher level, or of the same and a better colour.
bool isBetter(const EquipCardItem &piece, const WornPiece &worn)
{
    // For a hero of level 20 who wears a level 10 piece, level 12 is better in any colour, level
    // 10 needs a better colour, and level 21 is out of reach.
    return piece.lv <= worn.equipmaxLv && std::pair(piece.lv, EquipGemLogic::GetColor(piece.id.ObjectID)) >
                                              std::pair(worn.curEquipLv, worn.curEquipColor);
}
}

EquipCell::EquipCell(Look look) : look(look)
{
    UseCSBFile("wu_qi_huadong_2.csb");
    btn_equip->setPressFeedback(false);
}

void EquipCell::setData(const EquipChoice &choice)
{
    const ObjectId id = objectID = choice.ObjectID;
    const EquipCardItem *piece = equipCardMgr().GetEquipInfo(id);
    img_equip->setPicture(DescriptionLT::GetIcon(id.ObjectID));
    img_equip_bk->setPicture(getQualityFrame(id.ObjectID));
    img_pitchon->setVisible(choice.isSelected && look == Look::List);
    Panel_equipNormal->setVisible(piece && look == Look::List);
    Panel_equipHero->setVisible(piece && look == Look::HeroSlot);
    // The comparison with worn applies to a piece that no hero has on; otherwise hereEquip
    // decides. Without a piece the mark is hidden.
    img_moreEquip->setVisible(
        piece && (choice.worn && !piece->wearer ? isBetter(*piece, *choice.worn) : choice.hereEquip));
    btn_equip->onTap([tapped = choice.btnlisten] { tapped(); });
    // An empty function must not be called, so touches are off when there is none.
    btn_equip->setTouchEnabled(bool(choice.btnlisten));

    // Comes before the early return, so a cell given an id without a piece stops following its
    // former one.
    changes.end();
    if (!piece)
        return;
    (look == Look::List ? lab_equip_level : lab_equip_level_2)->setText("LV." + std::to_string(piece->lv));
    img_select->setVisible(piece->wearer.has_value());
    showGems(piece);
    // The listener looks the piece up again by id instead of keeping the pointer, and showGems
    // accepts null.
    changes = equipCardMgr().addObjectIDEventListener(
        id.ObjectID, id.PrivateID, [this, id](const auto &) { showGems(equipCardMgr().GetEquipInfo(id)); });
}

void EquipCell::showGems(const EquipCardItem *piece)
{
    const std::string marks = look == Look::List ? "img_gem_slot_" : "img_gem_slot_hero_";
    for (int socket = 1; socket <= GemSockets; ++socket) {
        Sprite &mark = part<Sprite>(marks + std::to_string(socket));
        const std::int64_t gem = piece ? piece->gemIn(socket) : 0;
        mark.setVisible(gem > 0);
        if (gem > 0)
            mark.setPicture(DescriptionLT::GetIcon(gem));
    }
}

void EquipCell::fillSlot(Node &slot)
{
    setAnchor(0.5, 0.5);
    // A slot 60 wide and a button 120 wide give a scale of 0.5; the heights are not compared.
    setScale(slot.width() / btn_equip->width());
    setPosition(slot.size().center());
    slot.addChild(this, 3);
}
