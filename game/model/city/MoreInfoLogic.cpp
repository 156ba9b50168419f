/*
 * Turns the rule tables and the player's present bonuses into InfoSections, the tables of an
 * information window. For a building, GetMoreInfo looks up its columns in explained(), levelTable
 * runs each column's function over each level, and the titles, the current level and any further
 * tables are added after that. Heroes, the economy, armies and chests have builders of their own,
 * which ask the managers and rule tables directly. Nothing but the fixed column list is kept
 * between calls, so a table shows the values of the moment when it was asked for.
 */
#include "game/model/city/MoreInfoLogic.h"
#include "engine/base/find.h"
#include "game/core/constants/bonusRows.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/tables/MoreInfoDescLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/rules/chests/ChestsLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include <cstdio>
#include <span>

namespace
{
using Level = BuildingLevel;
using Kind = Build_Cate;

// A column of the table of a building's levels.
struct Column {
    const char *title;
    // A plain function pointer: a template instance or a lambda without captures fits, but nothing
    // that carries data.
    InfoValue (*value)(const Level &);
};

// The requires test tells at compile time whether the member is an optional. If so, a missing
// value shows as 0; otherwise the field is taken as it is. As the member is a template argument,
// each instance is an ordinary function that a Column can point to.
template <auto member>
InfoValue number(const Level &level)
{
    if constexpr (requires { (level.*member).value_or(0); })
        return (level.*member).value_or(0);
    else
        return level.*member;
}
// Both the list and the id are fixed at compile time, so one list can feed several columns, as
// ExecuteBuff does for the altar.
template <auto list, std::int64_t id>
InfoValue amount(const Level &level)
{
    return valueOf(level.*list, id);
}
template <auto list, std::int64_t id>
InfoValue share(const Level &level)
{
    return convertPercent(valueOf(level.*list, id));
}
// ExecutedReduction is in seconds. The cast keeps the fraction that a division of integers would
// drop: 5400 gives 1.5. A level without a value shows 0.
InfoValue hours(const Level &level)
{
    return i18n("more_info_hour", {{"num", roundTo(double(level.ExecutedReduction.value_or(0)) / 3600, 1)}});
}

InfoValue workingTime(const Level &level)
{
    return getTimeStringBySeconds(level.TimeLimit.value_or(0));
}

constexpr auto Troops = &number<&Level::MarchSize>;
constexpr auto Holds = &number<&Level::Capacity>;
template <std::int64_t resource>
constexpr Column Output{"text_moreinfo_hour", &amount<&Level::ProductReward, resource>};
constexpr Column Room{"respirce_MaxValue", Holds};
constexpr Column Trained{"text_moreinfo_barrack_marchsize", Troops};

struct Explained {
    std::int64_t kind;
    bool hasPrivileges; // a table of the bonuses follows
    std::vector<Column> columns;
};

const std::vector<Explained> &explained()
{
    // Built once, at the first call. GetMoreInfo holds a pointer to an entry while it works, so
    // the list has to stay constant. A kind that is missing here gets its description alone,
    // except the watchtower, which GetMoreInfo handles by itself.
    static const std::vector<Explained> all = {
        {Kind::Build_Castle,
         false,
         {{"text_moreinfo_castle_armycount", Troops}, {"hero_lv_limit", &number<&Level::HeroMaxLev>}}},
        {Kind::Build_Wall,
         true,
         {{"text_moreinfo_citywall_marchsize", Troops}, {"culture_limit", &number<&Level::Boom>}}},
        {Kind::Build_Barrack, true, {Trained}},
        {Kind::Build_Hores, true, {Trained}},
        {Kind::Build_ShootingRange, true, {Trained}},
        {Kind::Build_Siege, true, {Trained}},
        {Kind::Build_Hospital, true, {{"text_moreinfo_hospital_marchsize", Troops}}},
        {Kind::Build_Embassy,
         true,
         {{"text_moreinfo_embassy_marchsize", Troops}, {"travel_army_num", &number<&Level::ForceLimit>}}},
        {Kind::Build_Prison,
         false,
         {{"text_moreinfo_prison_executedreduction", &hours},
          {"prison_captured_count", &number<&Level::CapturedCount>},
          {"slave_limit", &number<&Level::SlaveLimit>}}},
        {Kind::Build_Villa, true, {Output<SILVER>, {"text_moreinfo_marchsize", Holds}}},
        {Kind::Build_Smithy,
         false,
         {{"text_moreinfo_smithy_marchsize", &share<&Level::Benefits, Bonus::MergeEquipSpeed>}}},
        {Kind::Build_Storehouse,
         true,
         {{"resource_capacity", &amount<&Level::ResourceAmount, FOOD>},
          {"resource_limit", &number<&Level::ResourceLimit>}}},
        {Kind::Build_Institute,
         false,
         {{"text_moreinfo_institute_researchspeed", &share<&Level::Benefits, Bonus::ResearchSpeed>}}},
        {Kind::Build_HeroExpAltar,
         true,
         {{"text_moreinfo_herocemetery_exp", &amount<&Level::ProductReward, HERO_EXP>},
          {"text_moreinfo_heroexpaltar_inherit",
           [](const Level &level) -> InfoValue { return convertPercent(level.InheritExp); }},
          {"lead_amry_num", &number<&Level::LeadAmryNum>}}},
        {Kind::Build_Altar,
         false,
         {{"text_moreinfo_altar_atk", &share<&Level::ExecuteBuff, Bonus::TroopAttack>},
          {"text_moreinfo_altar_def", &share<&Level::ExecuteBuff, Bonus::TroopAndTrapDefense>},
          {"text_moreinfo_altar_health", &share<&Level::ExecuteBuff, Bonus::TroopAndTrapHealth>},
          {"text_moreinfo_altar_speed", &share<&Level::ExecuteBuff, Bonus::MarchSpeed>}}},
        {Kind::Build_WarHalls, true, {{"text_moreinfo_embassy_marchsize", Holds}}},
        {Kind::Build_Market,
         true,
         {{"text_moreinfo_market_helpcapacity", &number<&Level::HelpCapacity>},
          {"text_moreinfo_market_tax", &number<&Level::Tax>}}},
        {Kind::Build_Farm, false, {Output<FOOD>, Room}},
        {Kind::Build_Loggingfield, false, {Output<WOOD>, Room}},
        {Kind::Build_Quarry, false, {Output<STONE>, Room}},
        {Kind::Build_Ore, false, {Output<ORE>, Room}},
        {Kind::Build_Gold,
         false,
         {{"need_exp", &number<&Level::NeedEXP>}, {"donate_num", &number<&Level::DonateAmount>}}},
    };
    return all;
}

// A line for each level of which there is something to say.
InfoSection levelTable(std::int64_t kind, const std::vector<Column> &columns)
{
    // The level takes the first cell of each row, so the heading starts with its title and then
    // follows the order of the columns.
    InfoSection table{.tbHead = {i18n("level")}};
    for (const Column &column : columns)
        table.tbHead.push_back(i18n(column.title));
    // Relies on BuildLT having an entry for each level from 1 up to the maximum.
    for (int lv = 1; lv <= BuildLT::GetBuildingMaxLevel(kind); ++lv) {
        // The reference holds through the inner loop because no other row is added to tbData
        // before the cells are filled.
        InfoRow &row = table.tbData.emplace_back(InfoRow{lv});
        for (const Column &column : columns)
            row.push_back(column.value(*BuildLT::GetBaseInfo(kind, lv)));
    }
    return table;
}

// A level without benefits gives an empty text, by which withoutEmptyLines recognises the rows to
// drop.
InfoValue privileges(const Level &level)
{
    std::string lines;
    for (const IdValue &bonus : level.Benefits)
        lines += (lines.empty() ? "" : "\n") +
                 i18n("text_moreinfo_key_value",
                      {{"key", DescriptionLT::GetName(bonus.id)}, {"value", convertPercent(bonus.value)}});
    return lines;
}

// Levels that bring nothing have no line.
InfoSection withoutEmptyLines(InfoSection table)
{
    // Only the last cell decides: a number is empty at 0, a text when it has no characters. This
    // suits tables with a single column beside the level; with more, a row would go because of its
    // last value alone.
    std::erase_if(table.tbData, [](const InfoRow &row) {
        return row.back().number ? *row.back().number == 0 : row.back().text.empty();
    });
    return table;
}

// What the watchtower tells grows at some levels only.
InfoSection watchtowerSkills(std::int64_t kind, int current)
{
    // The mark starts at 0, which stays if the building is below the first level listed.
    InfoSection table{.tbHead = {i18n("level"), i18n("text_moreinfo_watchtower_skill")}, .currLv = 0};
    for (const MoreInfoDescLT::Row &row : MoreInfoDescLT::MoreInfoList(kind)) {
        table.tbData.push_back({row.Lv, row.Desc});
        // The last row that isn't above the current level wins, so the rows must ascend. With rows
        // for 1, 5 and 10, a tower of level 7 marks 5.
        if (row.Lv <= current)
            table.currLv = row.Lv;
    }
    return table;
}

InfoSection privilegeTable(std::int64_t kind)
{
    InfoSection table = withoutEmptyLines(levelTable(kind, {{"text_moreinfo_privilege", &privileges}}));
    table.subTitle = i18n("text_moreinfo_privilege_subtitle");
    return table;
}

// Bonuses of the army, with the part that one hero has in them.
InfoValue bonusName(int bonus)
{
    return {DescriptionLT::GetName(bonus), DescriptionLT::GetIcon(bonus)};
}

std::vector<InfoSection> armyGains(std::span<const BonusRow> bonuses, ObjectId hero)
{
    // Without a hero there is no section at all, rather than a table with empty cells.
    if (!hero.ObjectID)
        return {};
    InfoSection table{.subTitle = i18n("text_moreinfo_army_gain_subtitle"),
                      .tbHead = {i18n("text_moreinfo_gain_name"), i18n("text_moreinfo_gain_without_hero"),
                                 i18n("text_moreinfo_gain_hero_name")},
                      .isReversal = true};
    for (const BonusRow &row : bonuses) {
        if (row.index == HiddenRow)
            continue;
        // A line can stand for up to three bonuses: its own and two from addList, where 0 marks an
        // unused place. Shares of 0.1 and 0.05 make one line of 0.15. The name and icon come from
        // the row's own bonus.
        double total = 0, fromHero = 0;
        for (const int bonus : {row.value, row.addList[0], row.addList[1]})
            if (bonus) {
                total += buffMgr().GetAdditionPercentage(bonus);
                fromHero += heroMgr().GetPercentage(bonus, {hero});
            }
        // Four decimals of a fraction are two of a percentage: 0.12346 becomes 0.1235, that is
        // 12.35 %. Rounding comes after the sum, so that small parts aren't lost one by one.
        table.tbData.push_back({bonusName(row.value), convertPercent(roundTo(total, 4)),
                                "+" + convertPercent(roundTo(fromHero, 4))});
    }
    return {table};
}

std::span<const BonusRow> bonusesOf(TroopType type)
{
    // With no default case, a compiler can warn about a troop type that is added later. A value
    // outside the cases gets an empty span, and armyGains then makes a table with headings but no
    // rows.
    switch (type) {
    case TroopType::Infantry:
        return InfantryAdditionID;
    case TroopType::Cavalry:
        return CavalryAdditionID;
    case TroopType::Ranged:
        return RangedAdditionID;
    case TroopType::Siege:
        return SiegeAdditionID;
    case TroopType::Trap:
        return TrapAdditionID;
    }
    return {};
}
}

std::vector<InfoSection> MoreInfoLogic::GetMoreInfo(std::int64_t kind, std::int64_t PrivateID)
{
    // A PrivateID of 0 asks about the kind in general, without a building in the city. Then, and
    // when the building isn't found, level 1 counts as the current one.
    const BuildingItem *building = PrivateID ? cityMgr().city().GetBuilding({kind, PrivateID}) : nullptr;
    const int current = building ? building->Lv : 1;
    std::string desc = DescriptionLT::GetMoreInfo(kind);
    if (desc.empty())
        desc = DescriptionLT::GetDes(kind);
    // The watchtower has no entry in explained(), so found is null for it. Each later use of found
    // must therefore come after the test of isWatchtower.
    const auto *found = findBy(explained(), kind, &Explained::kind);
    const bool isWatchtower = kind == Kind::Build_Watchtower;
    if (!found && !isWatchtower)
        return {{.desc = desc}};

    std::vector<InfoSection> sections = {isWatchtower ? watchtowerSkills(kind, current)
                                                      : levelTable(kind, found->columns)};
    // This reference is good only until the next push_back, which may move the sections. All
    // changes to the first section have to be made before more are added.
    InfoSection &first = sections.front();
    first.desc = desc;
    first.subTitle = i18n("text_moreinfo_subtitle", {{"name", DescriptionLT::GetName(kind)}});
    // watchtowerSkills has already marked the highest row reached, which can be lower than the
    // building's own level.
    if (!isWatchtower)
        first.currLv = current;
    if (isWatchtower || found->hasPrivileges)
        sections.push_back(privilegeTable(kind));
    if (isWatchtower) {
        sections.push_back(
            withoutEmptyLines(levelTable(kind, {{"max_search_num", &number<&Level::SearchNum>}})));
        sections.back().subTitle = i18n("search_info_title");
        // Counts on the order of the additions above: 0 holds the skills, 1 the privileges, 2 the
        // search numbers. These two take the building's real level, even where that level's row
        // was left out as empty.
        sections[1].currLv = sections[2].currLv = current;
    }
    // The mine's output and working time get a table of their own, after the one with the
    // experience and donations.
    if (kind == Kind::Build_Gold)
        sections.push_back(levelTable(kind, {Output<GOLD>, {"donate_time", &workingTime}}));
    return sections;
}

std::vector<InfoSection> MoreInfoLogic::GetHeroMoreInfo(ObjectId hero, std::int64_t playerID,
                                                        bool isneedSkillValue)
{
    InfoSection table{
        .tbHead = {i18n("text_moreinfo_hero_addition_name"), i18n("text_moreinfo_hero_addition_value")},
        .isReversal = true};
    const auto add = [&](const HeroLogic::Addition &entry) {
        // The share tells how much of the property's full addition the hero has reached: 0.1 out
        // of 0.4 gives 0.25, shown as 25 %. It is 0 if no property matches the key or the value is
        // a text without a number.
        const HeroProperty *property = heroMatchPropertyID(entry.key);
        const double share = property ? entry.value.number.value_or(0) / property->addition : 0;
        table.tbData.push_back(
            {DescriptionLT::GetName(entry.key), entry.value, "[" + convertPercent(roundTo(share, 4)) + "]"});
    };
    const auto [valid, invalid] = HeroLogic::GetHeroAdditionList(hero, playerID);
    // This asks whether there is a number, not whether it differs from 0, so an entry of 0 is
    // still shown. Entries with text alone appear only if the caller wants skill values.
    for (const auto &entry : valid)
        if (isneedSkillValue || entry.value.number)
            add(entry);
    for (const auto &entry : invalid) {
        add(entry);
        // Taken after the row was added, so rows count from 1: after three valid entries, the
        // first invalid one is noted as 4.
        table.invalid.push_back(int(table.tbData.size()));
    }
    return {table};
}

std::vector<InfoSection> MoreInfoLogic::GetPlayerEconomyGainInfo()
{
    InfoSection table{.subTitle = i18n("text_moreinfo_economy_gain_subtitle"),
                      .tbHead = {i18n("text_moreinfo_gain_name"), i18n("text_moreinfo_gain_value")},
                      .isReversal = true};
    // Takes the row's own bonus only, without the addList that armyGains adds in.
    for (const BonusRow &row : EconomyAdditionID)
        table.tbData.push_back(
            {bonusName(row.value), convertPercent(roundTo(ownRealm().bonus(row.value), 4))});
    return {table};
}

std::vector<InfoSection> MoreInfoLogic::GetPlayerArmyGainInfo(ObjectId hero)
{
    return armyGains(ArmyAdditionID, hero);
}

std::vector<InfoSection> MoreInfoLogic::GetPlayerArmyGainInfoWithVindicator(ObjectId hero)
{
    return armyGains(VindicatorAdditionID, hero);
}

std::vector<InfoSection> MoreInfoLogic::GetTroopAdditionInfo(TroopType type, ObjectId hero)
{
    return armyGains(bonusesOf(type), hero);
}

std::vector<InfoSection> MoreInfoLogic::GetChestsMoreInfo()
{
    // Equal bounds show as one number, others as a span: 3 and 3 give "3", 3 and 5 give "3~5".
    const auto range = [](ChestsLT::Levels levels) {
        const std::string upper = levels.max == levels.min ? "" : "~" + std::to_string(levels.max);
        return i18n("need_lv", {{"lv", std::to_string(levels.min) + upper}});
    };
    InfoSection colours{.desc = i18n("chests_more_des", {{"time", GlobalLT::GetChestLifeAndReduce().live}}),
                        .subTitle = i18n("chests_drop_title"),
                        .tbHead = {i18n("chests_title"), i18n("open_time")},
                        .isReversal = true};
    // The names must stand in the order of the qualities, from 1 up, because the counter advances
    // once for each name.
    for (int quality = 1;
         const char *name : {"white_chests", "green_chests", "blue_chests", "purple_chests"}) {
        char hours[32];
        // %g drops needless zeros, so whole hours show without a decimal point and one and a half
        // as 1.5. Its six significant digits fit the buffer easily.
        std::snprintf(hours, sizeof hours, "%g",
                      double(GlobalLT::GetChestsWaitTime(quality++)) / ONE_HOUR_SEC);
        colours.tbData.push_back({i18n(name), i18n("more_info_hour", {{"num", hours}})});
    }

    InfoSection ranks{.tbHead = {i18n("chests_title"), i18n("rival_city_lv"), i18n("monster_lv")},
                      .isReversal = true};
    InfoSection points{.subTitle = i18n("integral_chests"),
                       .tbHead = {i18n("hero_tower_lv_title"), i18n("chest_points_needed")},
                       .isReversal = true};
    constexpr int Bands = 9; // the higher ranks repeat the last
    for (int rank = 1; rank <= ChestsLT::GetChestsAllRankLen(); ++rank) {
        const auto band = ChestsLT::GetLvAndIntegral(rank);
        // A rank without an entry is left out of both tables, and the loop goes on with the next.
        if (!band)
            continue;
        // Relies on both level ranges being there for each rank that has a band.
        ranks.tbData.push_back({i18n("chests_rank_name_" + std::to_string(rank)),
                                range(*ChestsLT::GetPVPLV(rank)), range(*ChestsLT::GetPVELV(rank))});
        if (rank <= Bands)
            points.tbData.push_back({range(band->HeroTowerLV), band->Integral});
    }
    return {colours, ranks, points};
}
