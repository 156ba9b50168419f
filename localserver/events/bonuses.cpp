/*
 * Gives each day of the kingdom one bonus from a table and tells others what it changes.
 * todaysBonus makes the choice; todaysChange asks it whether today's bonus is the wanted one,
 * todaysGain turns that change into goods, and tellBonuses describes the same row to the phone.
 */
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/events/todaysShare.h"
#include "localserver/Handlers.h"
#include "localserver/events/calendar.h"
#include "localserver/events/events.h"
#include "localserver/heroes/draws.h"
#include "proto/BuildPB.pb.h"
#include <cmath>
#include <vector>

namespace
{
struct BonusRow {
    ActivitiesType ID{};
    double result = 0;

    void read(TableReader &cell) { cell("ID", ID).any("result", result); }
};
const Lookup<std::vector<BonusRow>> bonuses([] { return readTable<BonusRow>("L_LimitActivity"); });

// From the kingdom's second day on, each day has one.
const BonusRow *todaysBonus(const World &world)
{
    const auto day = std::size_t(kingdomDay(world));
    // The rows come in turn and start over: with 7 of them, days 1 and 8 both take row 0. Day 0
    // has none.
    return day == 0 || bonuses->empty() ? nullptr : &(*bonuses)[(day - 1) % bonuses->size()];
}
}

double todaysChange(const World &world, ActivitiesType wanted)
{
    const BonusRow *bonus = todaysBonus(world);
    return bonus && bonus->ID == wanted ? bonus->result : 0;
}

PairList todaysGain(World &world, ActivitiesType event, PairList goods)
{
    for (IdValue &part : goods)
        part.value = std::floor(part.value * (1 + todaysChange(world, event)) + world.chance());
    return goods;
}

void tellBonuses(Player &player)
{
    const World &world = player.world;
    tutorial::LimitActivityListPB list;
    // Without a bonus the list still goes out, empty.
    if (const BonusRow *bonus = todaysBonus(world)) {
        const std::int64_t end = beginOfDay(world, kingdomDay(world) + 1);
        auto &record = *list.add_data();
        record.set_id(int(bonus->ID));
        record.set_result(bonus->result);
        record.set_begintime(serverTimeText(double(beginOfDay(world, kingdomDay(world)))));
        // The text shows the last second of the day, while the remaining time runs to the true
        // end.
        record.set_endtime(serverTimeText(double(end - 1)));
        record.set_remaintime(end - std::int64_t(world.now()));
        if (bonus->ID == Get_Hero_Change)
            record.add_other(int(vipDrawEvent(world).hero));
    }
    player.send(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, list);
}

void bonusRules(Handlers &on)
{
    on.on(CMD_CITY_MODULE, CTS_REQUEST_LIMIT_ACTIVITY, tellBonuses);
    on.bonus([](const Player &player, int bonus) { return todaysShare(player, bonus); });
}
