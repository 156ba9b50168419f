/*
 * Lets the player choose a piece for one slot of a hero and put it on or take the worn one off.
 * The constructor fixes the post and the worn piece; the table and the default choice both draw on
 * the same list for slot and post. A choice ends in loadEquipInfoLayer, which refreshes the texts,
 * the button and the comparison. equipid stays as it was at opening while select_equipid moves
 * with the taps, and whether the two are equal decides between taking off and putting on.
 */
#include "game/screens/forge/wear/EquipInfoViewController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/screens/forge/ObjListController.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/forge/gems/SettingGemsViewController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/messages.h"
#include "game/ui/numberColors.h"

EquipInfoViewController::EquipInfoViewController(ObjectId id, int slot) : heroid(id), slot(slot)
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(id);
    // Without the hero the post stays Civilian and nothing counts as worn.
    if (!hero)
        return;
    pos = hero->GetPosition();
    // Slot 0 turns into the largest size_t here, so the one comparison refuses slots below 1 as
    // well as those past the end.
    if (const auto at = std::size_t(slot - 1); at < hero->equipSlot.size() && !hero->equipSlot[at].isEmpty())
        equipid = hero->equipSlot[at].Object;
}

void EquipInfoViewController::loadView()
{
    setTitle(i18n("equip_info"));
    load("wu_qi.csb");
    part<Label>("lab_hero").setText(labelled(i18n("curHeroName"), DescriptionLT::GetName(heroid.ObjectID)));
    part<Label>("lab_post").setText(i18n("prison_position", {{"name", City_Position_Name(pos)}}));
    comparison = make<EquipCompareLayer>(img_TitleBg_4->size(), equipid, pos);
    img_TitleBg_4->addChild(comparison);

    btn_wear->onTap([this] { equipButtonCallBack(); });
    btn_gem->onTap([] { openOver<ObjListController>(GEM); });
    btn_insert->onTap([this] {
        // Looked up again at the tap, because the chosen id may no longer lead to a piece.
        if (selectedPiece())
            openOver<SettingGemsViewController>(*select_equipid, pos);
    });
    btn_help->onTap([] { explain(i18n("equip_detail_title"), i18n("equip_detail_desc")); });

    // The choice is made before the table gets its source, so that the rows can mark it.
    selectDefault();
    Panel_Main->setDelegateClass([this] { return GetAllResourceCell(); });
    // A choice that still exists is only shown afresh; one that is gone gives way to the default.
    equipCardMgr().addModuleEventListener(
        this, [this](const auto &) { selectedPiece() ? loadEquipInfoLayer() : selectDefault(); });
    gViewEvent().on(this, event_dismiss_equip_back, [this] {
        selectDefault();
        Panel_Main->refreshView();
    });
}

const EquipCardItem *EquipInfoViewController::selectedPiece() const
{
    return select_equipid ? equipCardMgr().GetEquipInfo(*select_equipid) : nullptr;
}

// What is worn, else the first of the list.
void EquipInfoViewController::selectDefault()
{
    select_equipid = equipid;
    // The worn piece is tried first. If there is none, or its id leads nowhere, the first of the
    // list takes its place; with an empty list the lookup still fails and the panel is hidden.
    if (const auto pieces = HeroLogic::GetEquipListWithPosition(slot, pos);
        !selectedPiece() && !pieces.empty())
        select_equipid = pieces.front()->id;
    loadEquipInfoLayer();
}

TableViewController::Rows EquipInfoViewController::GetAllResourceCell()
{
    // Stays empty when nothing is worn. Otherwise all cells get the same hero level and the same
    // worn piece to compare with.
    std::optional<WornPiece> worn;
    if (const EquipCardItem *piece = equipid ? equipCardMgr().GetEquipInfo(*equipid) : nullptr)
        worn = {heroMgr().GetLevel(heroid), piece->lv, EquipGemLogic::GetColor(piece->id.ObjectID)};
    std::vector<TableRow> cells;
    for (const EquipCardItem *piece : HeroLogic::GetEquipListWithPosition(slot, pos))
        cells.push_back(
            tableRow<EquipCell>(EquipChoice{.ObjectID = piece->id,
                                            .btnlisten = [this, id = piece->id] { cellButtonCallBack(id); },
                                            .isSelected = piece->id == select_equipid,
                                            .worn = worn}));
    return fourInARow(std::move(cells));
}

void EquipInfoViewController::cellButtonCallBack(ObjectId piece)
{
    select_equipid = piece;
    loadEquipInfoLayer();
    // isSelected was fixed when the rows were built, so the mark has to be moved separately.
    moveMark(*Panel_Main);
}

void EquipInfoViewController::loadEquipInfoLayer()
{
    const EquipCardItem *piece = selectedPiece();
    // An empty equipid equals no id, so with nothing worn the button offers to equip.
    btn_wear->setText(i18n(piece && piece->id == equipid ? "btn_unequip" : "btn_equip"));
    panel_piece->setVisible(piece != nullptr);
    if (!piece)
        return;
    // Equal levels suffice: a hero of level 20 can wear a piece of level 20, while one of level 21
    // is coloured as missing and locks the button.
    const bool wearable = piece->lv <= heroMgr().GetLevel(heroid);
    lab_name->setText(DescriptionLT::GetName(piece->id.ObjectID));
    lab_level->setText("Lv." + std::to_string(piece->lv));
    lab_level->setColor(wearable ? plainColor() : missingColor());
    lab_owner->setText(labelled(i18n("Equip_Use_name"), piece->wearer
                                                            ? DescriptionLT::GetName(piece->wearer->ObjectID)
                                                            : i18n("troop_lab_no_strongvs")));
    btn_wear->setEnabled(wearable);
    comparison->setCompareEquipInfo(piece->id);
}

// Nobody waits for the answer: the heroes' page hears of what has changed.
void EquipInfoViewController::equipButtonCallBack()
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(heroid);
    if (!hero || !selectedPiece())
        return;
    if (hero->state == HeroState::InMarch)
        return popUnlockTip(i18n("unload_equip_hero_tip"), {1});
    // The piece may be on another hero, so its own state is asked for besides this hero's.
    if (EquipGemLogic::isOnTheMarch(*select_equipid))
        return popUnlockTip(i18n("unload_change_equip_hero_tip"), {1});
    playSoundDeffect(Sound::PUT_BAG);
    // Choosing the worn piece means taking it off. For another piece WearEquip is called alone,
    // with no unloading of the old one before it.
    if (select_equipid == equipid)
        equipCardMgr().UnloadEquip(heroid, *select_equipid, slot);
    else
        equipCardMgr().WearEquip(heroid, *select_equipid, slot);
    gViewEvent().dispatch(event_UpdateHeroPower, heroid);
    closePage(*this);
}
