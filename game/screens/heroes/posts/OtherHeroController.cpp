/*
 * Fills the hero page for another player's city from heroMgr's records of that player. loadView
 * turns the battle list into slots and hands them to the base page; recordOf and loadHeroInfo then
 * look a hero up again by playerID and id, so no pointer to a record is kept here.
 */
#include "game/screens/heroes/posts/OtherHeroController.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/forge/wear/HeroEquipSlots.h"
#include "game/screens/heroes/details/HeroInfoController.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include <algorithm>

void OtherHeroController::loadView()
{
    Slots slots;
    // At least six cells are shown, and beyond that the row ends at the last hero. Eight entries
    // with heroes in the second and seventh give 7 cells, so the empty eighth is cut, while a list
    // of three is padded to 6 with empty ids.
    std::size_t cells = 6;
    for (const OtherHero *hero : heroMgr().GetOtherHeroBattleList(playerID)) {
        slots.push_back(hero ? hero->id : ObjectId());
        if (hero)
            cells = std::max(cells, slots.size());
    }
    slots.resize(cells);
    build(false);
    btn_boost->setVisible(false);
    loading_exp->showUnknown();
    part<Label>("lab_nobody").setText(i18n("hero_other_no_post"));
    bottom->setButtons({{i18n("hero_property"), [this] { heroPropertyButtonCallBack(); }}});
    setSlots(std::move(slots));
}

const HeroRecord *OtherHeroController::recordOf(ObjectId id) const
{
    return heroMgr().GetOtherPlayerHeroByID(playerID, id);
}

void OtherHeroController::loadHeroInfo()
{
    const OtherHero *hero = heroMgr().GetOtherPlayerHeroByID(playerID, curHeroItem);
    if (!hero)
        return;
    showHero(*hero, hero->post);
    const std::int64_t kind = hero->id.ObjectID;
    showHeroName(*lab_name, kind, DescriptionLT::GetName(kind) + " " + characterOf(kind));
    equipment->setOther(playerID, hero->id);
}

void OtherHeroController::heroPropertyButtonCallBack() const
{
    // A zero id has no details to open, so the tap ends in a tip instead.
    if (curHeroItem.ObjectID)
        openOver<HeroInfoController>(curHeroItem, playerID);
    else
        popUnlockTip(i18n("tip_errdefine_1000"), {});
}
