/*
 * Draws what a hero wears and leads from a tap on a slot to the fitting pieces or to the forge.
 * setHero, setOther and clear all go through showCells, which rebuilds the slots;
 * updateIsCanHeroEquip then sets the pluses and the button that fills several slots at once. own
 * is set only for a hero of the player's, and touch, pluses and updates depend on it.
 */
#include "game/screens/forge/wear/HeroEquipSlots.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/forge/craft/CraftController.h"
#include "game/screens/forge/wear/EquipInfoViewController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"

namespace
{
// Ordered by slot number less one: slot 1 is img_head, slot 4 img_weapon. The plus of a slot has
// the same name with _add behind it, so the layout needs both.
constexpr const char *equipWidgets[EquipSlots] = {"img_head",   "img_cloth",      "img_trousers",
                                                  "img_weapon", "img_necklace_1", "img_necklace_2"};
constexpr int WorthOneKey = 4; // empty slots that could be filled

bool wearsAt(const HeroRecord &hero, int slot)
{
    // A slot beyond a short vector, like slot 0, which wraps to a huge index, counts as empty.
    const auto at = std::size_t(slot - 1);
    return at < hero.equipSlot.size() && !hero.equipSlot[at].isEmpty();
}
}

HeroEquipSlots::HeroEquipSlots()
{
    UseCSBFile("hero_equip_slots.csb");
    for (int slot = 1; slot <= EquipSlots; ++slot)
        slotButton(slot).onTap([this, slot] { posButtonCallBack(slot); });
    BtnEquipSelect->onTap([this] { wearAll(); });
    gViewEvent().on(this, event_craft_equip_finish, [this] {
        if (own)
            setHero(*own);
    });
    heroMgr().addModuleEventListener(this, [this](const HeroChange &change) {
        // An empty own equals no id, so changes pass by while another player's hero or none is
        // shown.
        if (change.id == own)
            setHero(*own);
    });
    clear();
}

void HeroEquipSlots::wearAll()
{
    // own is read unchecked: the button shows only after wearable pieces were counted, and they
    // are counted only for an own hero.
    const HeroItem *hero = heroMgr().GetHeroItemByID(*own);
    if (hero && hero->state == HeroState::InMarch)
        return popUnlockTip(i18n("unload_equip_hero_tip"));
    isOneKeyRoad = true;
    equipCardMgr().OneKeyReload(*own);
}

Button &HeroEquipSlots::slotButton(int slot)
{
    return part<Button>(equipWidgets[slot - 1]);
}

void HeroEquipSlots::setHero(ObjectId id)
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(id);
    if (!hero)
        return clear();
    own = id;
    showCells(hero, hero->isBattleEquipSlot);
    updateIsCanHeroEquip();
}

void HeroEquipSlots::setOther(std::int64_t playerID, ObjectId id)
{
    // Comes first, since it drops own: the slots then take no touch, and a later change of the
    // former hero can't replace this one.
    clear();
    showCells(heroMgr().GetOtherPlayerHeroByID(playerID, id));
}

void HeroEquipSlots::clear()
{
    own.reset();
    showCells(nullptr);
    updateIsCanHeroEquip();
}

void HeroEquipSlots::showCells(const HeroRecord *hero, const std::vector<bool> &better)
{
    for (int slot = 1; slot <= EquipSlots; ++slot) {
        slotButton(slot).setTouchEnabled(own.has_value());
        Node &place = slotButton(slot).part("panel_worn");
        place.removeAllChildren();
        if (!hero || !wearsAt(*hero, slot))
            continue;
        // better may be shorter than the slots, or empty; what it lacks counts as false.
        const auto at = std::size_t(slot - 1);
        auto cell = make<EquipCell>(EquipCell::Look::HeroSlot);
        cell->setData(
            {.ObjectID = hero->equipSlot[at].Object, .hereEquip = at < better.size() && better[at]});
        cell->fillSlot(place);
    }
}

void HeroEquipSlots::updateIsCanHeroEquip()
{
    const HeroItem *hero = own ? heroMgr().GetHeroItemByID(*own) : nullptr;
    int iscanUseEquip = 0;
    for (int slot = 1; slot <= EquipSlots; ++slot) {
        const auto free = hero && !wearsAt(*hero, slot)
                              ? HeroLogic::isCanGetEquipList(hero->lv, slot, hero->GetPosition())
                              : HeroLogic::FreePiece();
        Node &plus = part(std::string(equipWidgets[slot - 1]) + "_add");
        // A piece that the hero can't wear yet gives a grey plus and doesn't count towards the
        // button.
        plus.setVisible(free.exists);
        plus.setGrey(!free.wearable);
        iscanUseEquip += free.wearable;
    }
    // The flag is read and reset in one step, so after wearAll the button stays hidden for one
    // refresh. From then on the count decides: 3 wearable slots hide it, 4 show it.
    BtnEquipSelect->setVisible(!std::exchange(isOneKeyRoad, false) && iscanUseEquip >= WorthOneKey);
}

void HeroEquipSlots::posButtonCallBack(int slot)
{
    isOneKeyRoad = false;
    const HeroItem *hero = own ? heroMgr().GetHeroItemByID(*own) : nullptr;
    if (!hero)
        return;
    const City_Position post = hero->GetPosition();
    // An occupied slot needs only a list that isn't empty; an empty slot also needs a piece that
    // is free.
    const bool hasChoice =
        !HeroLogic::GetEquipListWithPosition(slot, post).empty() &&
        (wearsAt(*hero, slot) || HeroLogic::isCanGetEquipList(hero->lv, slot, post).exists);
    if (hasChoice)
        openOver<EquipInfoViewController>(*own, slot);
    else if (const auto kinds = EquipGemLT::GetEquipTypeList(slot); !kinds.empty())
        openOver<CraftController>(kinds.front(), post);
}
