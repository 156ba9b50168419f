/*
 * The tab with the player's heroes. Events and changes in heroMgr() refresh the list, which gets
 * its rows from GetAllResourceCell; that also writes the count, so the two agree.
 */
#include "game/screens/heroes/list/HeroListLayer.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/heroes/list/HeroListCell.h"

HeroListLayer::HeroListLayer(Size size)
{
    UseCSBFile("hero_list.csb", size);
    list->setDelegateClass([this] { return GetAllResourceCell(); });

    gViewEvent().on(this,
                    {event_prison_extortion_payment, event_relive_hero_success, event_operate_hero_success},
                    [this] { list->refreshWithLine(); });
    heroMgr().addModuleEventListener(this, [this](const HeroChange &change) {
        change.type == OperateType::CHANGE ? list->refreshData() : list->refreshWithLine();
    });
}

TableViewController::Rows HeroListLayer::GetAllResourceCell()
{
    const auto heroes = heroMgr().GetSelfHeroItemList();
    lab_count->setText(labelled(i18n("hero_num"), outOf(heroes.size(), hero_max)));
    // Passes the id, not the pointer: the cell looks the hero up again when it is filled. With
    // appoint left empty, it takes its list form.
    return rowsOf<HeroListCell>(heroes, [](const HeroItem *hero) { return HeroRow{hero->id}; });
}
