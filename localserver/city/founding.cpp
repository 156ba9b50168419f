#include "localserver/World.h"
#include "localserver/city/city.h"
#include "localserver/city/city.pb.h"
#include "localserver/map/Kingdom.h"

namespace
{
struct Building {
    int kind, level, place;
};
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

constexpr std::pair<int, std::int64_t> resources[] = {
    {SILVER, 150000}, {FOOD, 160000},    {WOOD, 150000},       {STONE, 120000},
    {ORE, 60000},     {SLAVE_COUNT, 20}, {CULTURE_LEVEL, 500},
};
}

void foundCity(Player &player, Start)
{
    auto &city = player.city();
    city.mutable_cityid()->set_objectid(30000);
    city.mutable_cityid()->set_privateid(player.id);
    city.mutable_mapblock()->set_lv(buildings[0].level);
    // Newcomers settle beside each other, so that they meet, and far from the strong.
    const auto isTaken = [&](MapPoint place) {
        return std::ranges::any_of(player.world.everybody(), [&](const auto &other) {
            return MapPoint(other.second->city().mapblock().posinfo()) == place;
        });
    };
    MapPoint place(45, 50);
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
        entry.mutable_mapblock()->mutable_posinfo()->set_x(building.place);
    }

    constexpr int Quarry = 21002, TwoHours = 2 * 3600;
    beginUpgrade(player, Quarry, 40 * 60);
    player.state<saved::City>().set_grownuntil(player.world.now() - TwoHours);
    grow(player);
}
