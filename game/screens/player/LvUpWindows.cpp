/*
 * Fills the windows for the castle, the altar or gold mine, a hero and a kind of troops, each from
 * one LvUp record with an old and a fresh side. Each constructor places its picture or figure and
 * then adds the rows from top to bottom. What the record does not hold is looked up in the rule
 * tables, once for each of the two levels. addRow() sets before against after, while addGainRow()
 * sets before against the difference.
 */
#include "game/screens/player/LvUpWindows.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/troops/TroopFigure.h"
#include <span>

namespace
{
std::string text(std::int64_t number)
{
    return convertkDecimalStyle(number);
}

// A level that yields no gold gives 0. The cast drops fractions, so 1250.7 is shown as 1250.
std::int64_t goldAnHour(int level)
{
    for (const IdValue &product : BuildLT::GetProductReward(Build_Cate::Build_Gold, level))
        if (product.id == GOLD)
            return std::int64_t(product.value);
    return 0;
}

}

BuildLvUpWindown::BuildLvUpWindown(const LvUp &record) : LvUpWindownBase(LvUpType::Build)
{
    constexpr auto Castle = Build_Cate::Build_Castle;
    // Up to level 19 the picture comes from the table; from 20 on it is one fixed file.
    const int before = record.lv.old, now = record.lv.fresh;
    // The third castle is celebrated with the level before it.
    showPicture(now < 20 ? BuildLT::GetPicture(CityOnMap, now) + ".png" : "30000_3.png");
    addLVLayer(before, now);
    addPowerLayer(record.power.old, record.power.fresh);
    // A level without an entry in the table is shown as 0 and does not cost the row.
    addRow(labelled(i18n("text_moreinfo_castle_armycount"),
                    text(BuildLT::GetMarchSize(Castle, before).value_or(0))),
           text(BuildLT::GetMarchSize(Castle, now).value_or(0)));
    addRow(labelled(i18n("hero_lv_limit"), text(BuildLT::GetHeroMaxLev(Castle, before).value_or(0))),
           text(BuildLT::GetHeroMaxLev(Castle, now).value_or(0)));
}

HeroAltarPopView::HeroAltarPopView(const LvUp &record) : LvUpWindownBase(LvUpType::Build)
{
    const std::int64_t kind = record.id.ObjectID;
    const int before = record.lv.old, now = record.lv.fresh;
    showPicture(BuildLT::GetModelID(kind, now) + ".png");
    addLVLayer(before, now);
    // The altar has its leader numbers in the record and ends here, since the rows below read gold
    // ore values.
    if (kind == Build_Cate::Build_HeroExpAltar) {
        addRow(labelled(i18n("lead_amry_num"), text(record.curLeaderNum.old)),
               text(record.curLeaderNum.fresh));
        addNote(i18n("hero_add_tip"));
        return;
    }
    addRow(labelled(i18n("need_integral_title"), text(BuildLT::GetGoldOreNeedEXP(kind, before).value_or(0))),
           text(BuildLT::GetGoldOreNeedEXP(kind, now).value_or(0)));
    addRow(labelled(i18n("donate_num"), text(BuildLT::GetGoldOreDonateAmount(kind, before).value_or(0))),
           text(BuildLT::GetGoldOreDonateAmount(kind, now).value_or(0)));
    addRow(labelled(i18n("res_home_lab_hourlyincome_title"), text(goldAnHour(before))),
           text(goldAnHour(now)));
    const auto workingTime = [kind](int level) {
        return getTimeStringBySeconds(BuildLT::GetGoldOreTimeLimit(kind, level).value_or(0));
    };
    addRow(labelled(i18n("donate_time"), workingTime(before)), workingTime(now));
}

HeroLvUpWindown::HeroLvUpWindown(const LvUp &record) : LvUpWindownBase(LvUpType::Hero)
{
    showHero(record.id.ObjectID);
    addLVLayer(record.lv.old, record.lv.fresh);
    addPowerLayer(record.power.old, record.power.fresh);
    // The hero's post decides which properties are listed. If the hero is no longer found, the
    // list is empty and the window keeps just its level and power.
    const HeroItem *hero = heroMgr().GetHeroItemByID(record.id);
    for (const int property : hero ? bonusesAt(hero->GetPosition()).properties : std::span<const int>()) {
        // Rounded before the subtraction, so that the numbers shown add up: 1.234 and 2.348 become
        // 1.23 and 2.35 with a gain of 1.12, where the raw difference would print as 1.11. Both
        // levels are taken with the hero's present star, so the gain is the level's alone.
        const auto at = [&](int level) {
            return roundTo(HeroLT::GetHeroBaseProp(record.id.ObjectID, level, property, hero->star), 2);
        };
        addGainRow(labelled(DescriptionLT::GetName(property), fillText("%.2f", {at(record.lv.old)})),
                   fillText("%.2f", {at(record.lv.fresh) - at(record.lv.old)}));
    }
}

TroopLvUpWindown::TroopLvUpWindown(const LvUp &record) : LvUpWindownBase(LvUpType::Troop)
{
    const std::int64_t troop = record.id.ObjectID;
    showFigure(make<TroopFigure>(troop));
    addLVLayer(record.lv.old, record.lv.fresh);
    const auto before = TroopLT::GetTroopInfoDes(troop, record.lv.old),
               now = TroopLT::GetTroopInfoDes(troop, record.lv.fresh);
    // The two lists are paired by position and the names come from the old one. Entries beyond the
    // shorter list get no row.
    for (std::size_t i = 0; i < before.size() && i < now.size(); ++i)
        addGainRow(labelled(before[i].des, TextValue(before[i].val).text()),
                   TextValue(now[i].val - before[i].val).text());

    // Goes by the fresh level, so that a property gained just now is listed too.
    for (const SpecialProperty &fresh : TroopLT::GetTroopExProperty(troop, record.lv.fresh)) {
        const SpecialProperty old = TroopLT::GetExProperty(troop, record.lv.old, fresh.id);
        const auto add = [&](const char *what, double was, double is) {
            // An id of zero means that the old level lacked the property; it is then shown as a
            // bare 0 and not as a percentage.
            addGainRow(labelled(DescriptionLT::GetName(fresh.id) + " " + i18n(what),
                                old.id ? convertPercent(was) : "0"),
                       convertPercent(is - was));
        };
        // Each property takes two rows, which share its name and differ in the word after it.
        add("hero_altar", old.bonus, fresh.bonus);
        add("troop_price_change", old.chance, fresh.chance);
    }
}
