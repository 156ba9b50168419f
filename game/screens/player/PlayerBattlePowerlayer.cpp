/*
 * Lists the player's whole power and the four parts it is summed from, under a title. The rows are
 * built from the managers on each call and nothing is kept here, so a refresh is enough when a
 * listener hears of a change. The height is settled in the constructor, and the profile page reads
 * it straight away to make room.
 */
#include "game/screens/player/PlayerBattlePowerlayer.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/player/PlayerInfoCell.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/TitleLayer.h"

namespace
{
constexpr double PowerRowHeight = 45, Margin = 10;
}

PlayerBattlePowerlayer::PlayerBattlePowerlayer()
{
    // The list gets the box less the margin: 235 leaves 225, exactly five rows of 45, and 150
    // leaves 140, three rows with 5 to spare.
    const double box = ReturnHW() ? 150 : 235; // all five rows, or three
    auto title = make<TitleLayer>(RowTexts{.title = i18n("main_battle")});
    setSize(640, title->height() + box);
    title->setPosition((width() - title->width()) / 2, box);
    addChild(title);
    list = make<TableViewController>(Size{width(), box - Margin}, GetAllResourceCell);
    list->setPosition(0, Margin / 2);
    addChild(list);

    // The city's listener is given an argument and the events' is not, hence the small wrapper
    // around the same refresh.
    const auto refresh = [this] { list->refreshWithLine(); };
    cityMgr().addModuleEventListener(this, [refresh](auto &) { refresh(); });
    gViewEvent().on(this,
                    {event_Operate_Army_Back, event_ArmyCount_Change, event_march_army,
                     event_update_hero_post, event_Power_Update},
                    refresh);
}

TableViewController::Rows PlayerBattlePowerlayer::GetAllResourceCell()
{
    const std::int64_t buildings = cityMgr().city().GetBuildingPower(), heroes = heroMgr().getHeroPower(),
                       troops = barracksMgr().GetTroopDataPower(ARMY),
                       traps = barracksMgr().GetTroopDataPower(TRAP_ARMY);
    // The total is summed from the very numbers listed below it, so the rows always add up: 500,
    // 300, 150 and 50 stand under 1000.
    const std::int64_t all = buildings + heroes + troops + traps;
    TableViewController::Rows rows;
    // Only the first entry names its type and the others take it over, so a new entry needs the
    // same three members in the same order.
    for (const auto &[power, name, picture] : {std::tuple{all, "all_battle_power", "rank_power.png"},
                                               {buildings, "build_battle_power", "Icon_city_hall.png"},
                                               {heroes, "hero_battle_power", "rank_hero.png"},
                                               {troops, "troop_battle_power", "task_infantry.png"},
                                               {traps, "trap_battle_power", "task_traps.png"}})
        rows.push_back(tableRow<PlayerInfoCell>(
            PlayerInfoRow{convertkDecimalStyle(power), i18n(name), picture}, {.cellHeight = PowerRowHeight}));
    return rows;
}
