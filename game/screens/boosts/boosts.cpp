/*
 * Answers questions about boosts from one table: their order, icon and usual production item.
 * Names come from the texts by the bonus number, and what runs now comes from buffMgr. Before an
 * item is used, coversBoost tells whether it would replace a running boost of another strength;
 * askToCoverBoost then puts that question to the player and passes the caller's action on as the
 * callback.
 */
#include "game/screens/boosts/boosts.h"
#include "engine/base/find.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/screens.h"
#include "game/core/tables/ObjectLT.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <algorithm>
#include <array>

namespace
{
struct Boost {
    int bonus;
    const char *icon;
    std::int64_t item = 0;
};
// Its order is the order of boostKinds. A row without a third value keeps item 0, which
// productionItem also returns for a bonus that has no row.
constexpr Boost boosts[] = {
    {PropertyAdditionID::HiddenArmy, "boost_rid_peacemaker.png"},
    {PropertyAdditionID::ExConstructQue, "boost_add_building_list.png"},
    {PropertyAdditionID::WarFreeBuff, "boost_peacemaker.png"},
    {PropertyAdditionID::TroopAttackBuff, "boost_troops_attack.png"},
    {PropertyAdditionID::TroopDefenseBuff, "boost_troops_defense.png"},
    {PropertyAdditionID::MarchAmountAdd, "boost_march_scale.png"},
    {PropertyAdditionID::ReduceUpKeep, "boost_loss_reduce.png"},
    {PropertyAdditionID::HeroExpAdd, "boost_hero_exp.png"},
    {PropertyAdditionID::StopInvestigateBuff, "boost_anti_reconnaissance.png"},
    {PropertyAdditionID::ShowMoreTroop, "boost_scarecrow.png"},
    {PropertyAdditionID::Gathering, "boost_collect_speed.png"},
    {PropertyAdditionID::FoodProduction, "boost_food_produce_speed_up.png", RichFields1D},
    {PropertyAdditionID::WoodProduction, "boost_wood_produce_speed_up.png", SharpSaws1D},
    {PropertyAdditionID::StoneProduction, "boost_stone_produce_speed_up.png", BetterPicks1D},
    {PropertyAdditionID::OreProduction, "boost_ore_produce_speed_up.png", DeepShafts1D},
    {PropertyAdditionID::SliverProduction, "boost_silver_produce_speed_up.png", MarketDays1D},
};
}

std::span<const int> boostKinds()
{
    // Built once, on the first call. It has to be static because the returned span points into it.
    static const auto kinds = [] {
        std::array<int, std::size(boosts)> ids{};
        std::ranges::transform(boosts, ids.begin(), &Boost::bonus);
        return ids;
    }();
    return kinds;
}

std::string boostName(int bonus)
{
    return i18n("buff_name_" + std::to_string(bonus));
}

std::string boostIcon(int bonus)
{
    const Boost *boost = findBy(boosts, bonus, &Boost::bonus);
    return boost ? boost->icon : "na.png";
}

std::int64_t productionItem(int bonus)
{
    const Boost *boost = findBy(boosts, bonus, &Boost::bonus);
    return boost ? boost->item : 0;
}

void showTimeLeft(TimeLoadingBarBase &bar, const Buff *running)
{
    bar.setVisible(running);
    if (running)
        bar.setTimeInfo(running->timeInfo);
}

bool coversBoost(std::int64_t item)
{
    const auto gives = ObjectLT::GetBuffResult(item);
    if (gives.empty())
        return false;
    // Just the first bonus of the item is compared, by kind and value together. An item that gives
    // 25 while 25 of its kind runs yields false; one that gives 50 yields true.
    const std::pair first(int(gives.begin()->first), gives.begin()->second);
    const Buff *running = buffMgr().GetBuff(first.first);
    return running && std::ranges::count(running->bonuses, first) == 0;
}

void askToCoverBoost(std::int64_t item, bool costsGold, std::function<void()> then)
{
    // Needs an item that gives at least one bonus, since begin() is read without a test. Any item
    // for which coversBoost returned true fulfils this.
    const auto bonus = int(ObjectLT::GetBuffResult(item).begin()->first);
    screens().showMessage({.title = i18n("buff_cover_title"),
                           .content = i18n("buff_cover_content", {{"name", boostName(bonus)}}),
                           .altertype = BtnAlter_YesNo,
                           .costsGold = costsGold,
                           .callback = std::move(then)});
}
