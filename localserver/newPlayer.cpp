/*
 * Sets up what a new player starts with: goods, resources, a city with its buildings, idle troops,
 * heroes with a commander, technologies, daily gifts and a few works already under way. The tables
 * at the top hold the amounts, and equipNewPlayer copies them into the player and his city. The
 * order matters: the commander is taken from the things just added, and upgrades, research and
 * training begin only when buildings, technologies and troops are in place.
 */
#include "engine/time/Scheduler.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/chat.h"
#include "game/core/tables/ItemLibClassify.h"
#include "localserver/Kingdom.h"
#include "localserver/World.h"
#include "localserver/features/buffs.h"
#include "localserver/features/orders.h"
#include "localserver/features/research.h"

namespace
{
struct Building {
    int kind, level, place;
};
// The castle must stay first, since the city's own level is read from entry 0.
constexpr Building buildings[] = {
    {20000, 10, 1001}, // castle
    {20009, 8, 1016},  // institute
    {20008, 8, 1017},  // storehouse
    {20010, 7, 1018},  // watchtower
    {20001, 9, 1027},  // wall
    {20002, 8, 1002},  // barracks
    {20017, 5, 1003},  // stable
    {20018, 5, 1004},  // shooting range
    {20003, 6, 1005},  // hospital
    {20007, 6, 1006},  // smithy
    {20004, 4, 1007},  // embassy
    {20006, 5, 1008},  // villa
    {21000, 7, 2002},  // farm
    {21001, 7, 2003},  // logging field
    {21002, 5, 2004},  // quarry
    {21003, 4, 2005},  // ore mine
};

constexpr std::pair<int, std::int64_t> goods[] = {
    {GOLD, 20000}, {POWER, 15230}, {ICON, 1},  {VIP_EXP, 120}, {VIP_LV, 2}, {KILLS, 0},  {CHIP_COIN, 500},
    {46000, 20},   {46005, 10},    {46200, 5}, {46401, 2},     {90001, 12}, {91001, 12}, {92001, 8},
    {93001, 8},    {94001, 6},     {95001, 3}, {97008, 5},     {42015, 2},  {102000, 1}, {102026, 1},
    {74004, 3},    {75011, 4},     {75021, 4}, {70000, 30},    {70001, 25}, {55000, 40},
};

constexpr std::pair<int, std::int64_t> resources[] = {
    {SILVER, 150000}, {FOOD, 160000},    {WOOD, 150000},       {STONE, 120000},
    {ORE, 60000},     {SLAVE_COUNT, 20}, {CULTURE_LEVEL, 500},
};

// The last one becomes the commander.
constexpr int heroes[] = {12001, 10011, 10001};
constexpr std::pair<int, std::int64_t> troops[] = {{80000, 1200}, {80500, 800}, {81000, 600}};

// The caller fills in the rest through the returned reference, and is done with it before another
// thing is added.
tutorial::StoreItemPB &addThing(Player &player, int object, std::int64_t which)
{
    auto &thing = player.things.emplace_back();
    thing.mutable_objectid()->set_objectid(object);
    thing.mutable_objectid()->set_privateid(which);
    thing.set_count(1);
    return thing;
}
}

void equipNewPlayer(Player &player)
{
    for (const auto &[object, count] : goods)
        player.goods[object] = count;
    // Written only into an empty chat, so later newcomers don't repeat it.
    if (player.world.chat.empty())
        player.world.chat.push_back({.type = std::uint8_t(COUNTRY_CHAT),
                                     .playerID = 1,
                                     .name = "Layla",
                                     .content = "Welcome, neighbour! Who rides with me?",
                                     .time = serverTimeText()});

    auto &city = player.city;
    city.mutable_cityid()->set_objectid(30000);
    city.mutable_cityid()->set_privateid(player.id);
    city.mutable_mapblock()->set_lv(buildings[0].level);
    // Newcomers settle beside each other, so that they meet, and far from the strong.
    const auto isTaken = [&](MapPoint place) {
        return std::ranges::any_of(player.world.everybody(), [&](const auto &other) {
            return MapPoint(other.second->city.mapblock().posinfo()) == place;
        });
    };
    MapPoint place(45, 50);
    // Walks rows of twenty places, five tiles apart, until one is free and on land. Number 1 gives
    // (45, 50), the start again; 2 gives (50, 50), 19 gives (135, 50) and 20 begins the next row
    // at (40, 55).
    for (int neighbour = 1; isTaken(place) || !Kingdom::isLand(place); ++neighbour)
        place = {40 + neighbour % 20 * 5, 50 + neighbour / 20 * 5};
    city.mutable_mapblock()->mutable_posinfo()->set_x(place.x);
    city.mutable_mapblock()->mutable_posinfo()->set_y(place.y);
    city.mutable_mapblock()->mutable_posinfo()->set_kingdom(World::Kingdom);
    for (const auto &[resource, count] : resources) {
        auto &entry = *city.mutable_cityresource()->add_resourcelist();
        entry.set_key(resource);
        entry.set_value(count);
    }
    for (const Building &building : buildings) {
        auto &entry = *city.add_buildinglist();
        entry.mutable_buildingid()->set_objectid(building.kind);
        entry.mutable_buildingid()->set_privateid(player.world.newID());
        entry.mutable_mapblock()->set_lv(building.level);
        // A building's place is a single number, held in x; y is left unset.
        entry.mutable_mapblock()->mutable_posinfo()->set_x(building.place);
    }

    auto &idle = *city.add_troopdata();
    idle.set_state(int(TroopState::Troop_Idle));
    for (const auto &[kind, count] : troops) {
        auto &entry = *idle.add_troopdata();
        entry.set_troopid(kind);
        entry.set_lv(1);
        entry.set_count(count);
        // Each kind of troop is also listed among the things, with 0 as its private id, while each
        // hero below gets a new id of his own.
        addThing(player, kind, 0).mutable_troopdata()->set_lv(1);
    }
    for (const int kind : heroes) {
        auto &hero = addThing(player, kind, player.world.newID());
        auto &property = *hero.mutable_herodata()->mutable_baseproperty();
        property.set_lv(5);
        property.set_startlevel(1);
        *hero.mutable_herodata()->mutable_object() = hero.objectid();
        for (int slot = 1; slot <= 6; ++slot)
            hero.mutable_herodata()->add_equipslot()->set_slottype(slot);
        hero.mutable_herodata()->mutable_skilllist()->set_skillpoint(4);
    }
    // Must follow the heroes at once: the back of things is the last of them, 10001, and anything
    // added in between would take his place.
    auto &commander = *city.mutable_cityposition()->add_positionlist();
    commander.set_position(1);
    *commander.add_heroid() = player.things.back().objectid();

    constexpr int Masonry = 52000, Farming = 52100, Scouting = 50000;
    // Needed before the loop, which can only raise technologies already among the things; the
    // second call then works with the three at level 1.
    openTechnologies(player);
    for (auto &thing : player.things)
        for (const int technology : {Masonry, Farming, Scouting})
            if (thing.objectid().objectid() == technology)
                thing.mutable_technologydata()->set_lv(1);
    openTechnologies(player);

    for (const auto &[series, reward] : {std::pair{DailyLogin_VIP, VIP_EXP}, {DailyLogin_Bonus, GOLD}}) {
        auto &record = player.dailyLogins[int(series)];
        record.set_id(int(series));
        for (int day = 1; day <= 7; ++day) {
            auto &gift = *record.add_dailyrewardlist()->add_rewardlist();
            gift.set_key(reward);
            // The gifts rise by 20 a day, from 20 on the first to 140 on the seventh.
            gift.set_value(20 * day);
        }
    }

    for (const int portrait : {140000, 140001, 140002})
        player.exteriors[portrait] = 0;

    // Quarry and Spearmen repeat ids from the tables above, and have to be changed with them.
    constexpr int Quarry = 21002, Spearmen = 80000, MoreFood = 42007, TwoHours = 2 * 3600;
    beginUpgrade(player, Quarry, 40 * 60);
    // Dated two hours back, so the harvests don't start from this moment.
    beginHarvests(player, scheduler().now() - TwoHours);
    beginResearch(player, Farming, 3600);
    beginTraining(player, Spearmen, 100, 20 * 60);
    startBuff(player, MoreFood);
}
