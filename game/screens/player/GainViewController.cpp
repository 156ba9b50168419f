/*
 * Fills a page of bonuses in two parts: a table for the economy and, below it, the armies' bonuses
 * with one posted hero at a time. The hero part holds a fixed list of ids and an index into it.
 * Its buttons move the index and refresh the table, whose delegate looks the hero up afresh and
 * fills the heading along with the rows. Sections from MoreInfoLogic are flattened into one list,
 * and the cell class decides how many columns of a row are read.
 */
#include "game/screens/player/GainViewController.h"
#include "engine/layout/Layouts.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/screens/heroes/heroLooks.h"
#include <algorithm>
#include <cmath>

namespace
{
template <class Cell>
TableViewController::Rows rowsIn(const std::vector<InfoSection> &tables)
{
    TableViewController::Rows rows;
    for (const InfoSection &table : tables)
        for (const InfoRow &row : table.tbData)
            rows.push_back(tableRow<Cell>(row));
    return rows;
}

// The order here is the order of turning: the commanders, then the vindicators.
std::vector<ObjectId> heroesOfTheArmies()
{
    std::vector<ObjectId> heroes;
    for (const auto post : {City_Position::Commander, City_Position::Vindicator})
        std::ranges::copy(cityMgr().city().GetHeroListByPosition(post), std::back_inserter(heroes));
    return heroes;
}
}

void GainViewCell::setData(const InfoRow &row)
{
    img_icon->setPicture(row[0].picture);
    lab_name->setText(row[0].text);
    lab_num->setText(row[1].text);
}

void GainHeroViewCell::setData(const InfoRow &row)
{
    img_icon->setPicture(row[0].picture);
    lab_name->setText(row[0].text);
    lab_bonus->setText(row[1].text);
    lab_hero->setText(row[2].text);
}

GainCell::GainCell(std::vector<ObjectId> posted, Size size) : heroes(std::move(posted))
{
    UseCSBFile("ying_xiong.csb", size);
    icon->showLV(false);
    Button &btn_left = part<Button>("btn_left"), &btn_right = part<Button>("btn_right");
    // Left goes forward by one. Right goes forward by all but one, which is a step back without an
    // unsigned index falling below zero.
    btn_left.onTap([this] { turn(1); });
    btn_right.onTap([this] { turn(heroes.size() - 1); });
    list_army->setDelegateClass([this] { return GetAllResourceCell(); });
}

// With three heroes, a step of 2 from index 0 gives 2, and from 2 it gives 1. The list must not be
// empty, or the remainder has no divisor; loadView() makes the cell only when there are heroes.
void GainCell::turn(std::size_t by)
{
    curIndex = (curIndex + by) % heroes.size();
    list_army->refreshView();
}

TableViewController::Rows GainCell::GetAllResourceCell()
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(heroes[curIndex]);
    // A hero who can no longer be found empties the table, while the heading keeps its last texts.
    if (!hero)
        return {};
    icon->setData(*hero);
    showHeroName(*lab_name, hero->id.ObjectID, hero->GetName());
    lab_gaincell_lv->setText(i18n("prison_lv", {{"lv", hero->lv}}));
    lab_position->setText(City_Position_Name(hero->GetPosition()));
    return rowsIn<GainHeroViewCell>(hero->GetPosition() == City_Position::Vindicator
                                        ? MoreInfoLogic::GetPlayerArmyGainInfoWithVindicator(hero->id)
                                        : MoreInfoLogic::GetPlayerArmyGainInfo(hero->id));
}

// Without such heroes, the economy has the whole page.
void GainViewController::loadView()
{
    setTitle(i18n("alliance_statistic_property"));
    constexpr double HeroesShare = 0.6;
    std::vector<ObjectId> heroes = heroesOfTheArmies();
    // A room 1000 high gives the heroes 600 and the economy the 400 above them. This is worked out
    // before the list is moved into the cell, as it asks whether the list is empty.
    const double foot = heroes.empty() ? 0 : std::round(room().height * HeroesShare);
    if (!heroes.empty())
        addChild(make<GainCell>(std::move(heroes), Size{width(), foot}), 100);

    const Ref<Node> economy = layouts().make("gain_page.csb", Size{width(), room().height - foot});
    economy->setPosition(0, foot);
    addChild(economy, 100);
    auto &list = economy->part<TableViewController>("list_economy");
    list.setDelegateClass([] { return rowsIn<GainViewCell>(MoreInfoLogic::GetPlayerEconomyGainInfo()); });
}
