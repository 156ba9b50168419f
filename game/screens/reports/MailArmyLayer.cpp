/*
 * Fills one page of a report side with an army: its owner, hero, level, power and troop totals.
 * The constructor shows what the report itself holds, then may ask the hero manager for the hero's
 * data; when event_hero_data_back arrives, only the hero's name is written anew.
 */
#include "game/screens/reports/MailArmyLayer.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/reports/MailArmyDetailsWin.h"
#include "game/ui/UINavigationController.h"

MailArmyLayer::MailArmyLayer(BattleReportPtr report, bool own, int place)
    : ReportSidePanel(std::move(report), own), place(place)
{
    load("mail_army.csb");
    initData();
    btn_look->onTap([this] { btnLookCheck(); });
    // Listening starts before the request goes out, so the answer can't come unheard.
    gViewEvent().on(this, event_hero_data_back, [this] { showHeroName(); });
    if (isPlayerSide(army().id) && army().heroID.ObjectID) // its owner may have named it
        heroMgr().ReqOtherHeroInfo(army().id, army().heroID);
}

void MailArmyLayer::initData()
{
    lab_tittle_army->setText(isNPC() ? info().name : army().name);
    showFighter(*portrait, isNPC() ? info().id : army().id);
    // Only the leader's place is known.
    btn_tiaozhuan->setVisible(place == 0);
    lab_city_name_my->setVisible(place > 0);
    // attacked() speaks for the viewer, so the enemy has the opposite role: if the viewer
    // attacked, defended is false for the own side and true for the other.
    const bool defended = own != report->attacked();
    lab_city_name_my->setText(isThroneBuilding(info().id) ? info().cityName
                                                          : i18n(defended ? "defense_army" : "attack_army"));
    showHeroName();
    lab_level->setText(std::to_string(army().lv));
    lab_power->setText(convertNumberWithUnit(double(army().heroPower)));
    lab_exp->setText(convertNumberWithUnit(double(army().exp)));
    totals.show(army().totalArmy);
    if (own && army().withoutBed > 0)
        lab_destroyed->setText(
            i18n("mail_destroyed_no_bed", {{"count", convertNumberWithUnit(double(army().withoutBed))}}));
}

void MailArmyLayer::showHeroName()
{
    // While the lookup gives null, the name comes from the hero's id in the report.
    const OtherHero *hero = heroMgr().GetOtherPlayerHeroByID(army().id, army().heroID);
    lab_hero_name->setText(hero ? hero->GetName() : heroNameOrNone(army().heroID.ObjectID));
}

void MailArmyLayer::btnLookCheck()
{
    // An enemy army passes no gains, so its window opens without the goods list.
    openOver<MailArmyDetailsWin>(army().totalTroops, own ? army().gains() : ObjectCounts(), report->win);
}
