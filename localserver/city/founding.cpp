/*
 * Furnishes the city of a new player for one of three starts. foundCity sets the city's id, level
 * and place first, then adds the buildings and resources from two tables whose columns give the
 * amounts for each start, and at last lets the city grow. The level must be set before the
 * buildings, because addBuilding measures each one against it to decide whether it stands locked
 * or brings power. The place comes from a search over a grid of spots that looks at the cities
 * already on the map.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/BuildingRules.h"
#include "localserver/World.h"
#include "localserver/city/city.h"
#include "localserver/city/city.pb.h"
#include "localserver/map/Kingdom.h"
#include <stdexcept>

namespace
{
using Kind = Build_Cate;

// What a newcomer, a settled player and a veteran have of something.
struct ByStart {
    std::int64_t newcomer, settled, veteran;
    std::int64_t of(Start start) const
    {
        // Whatever is neither Newcomer nor Settled reads the veteran's column.
        return start == Start::Newcomer ? newcomer : start == Start::Settled ? settled : veteran;
    }
};

struct FirstBuilding {
    int kind, place;
    ByStart level; // 0: not built
};
// The castle must stay the first row: foundCity takes the level of the whole city from
// buildings[0]. A kind may come twice on different places, as the hospital does on 1005 and 1019,
// and then each has levels of its own.
constexpr FirstBuilding buildings[] = {
    {Kind::Build_Castle, CitySlot::Castle, {1, 10, 24}},
    {Kind::Build_Institute, 1016, {0, 8, 23}},
    {Kind::Build_Storehouse, 1017, {0, 8, 24}},
    {Kind::Build_Watchtower, 1018, {0, 7, 22}},
    {Kind::Build_Wall, CitySlot::Wall, {1, 9, 23}},
    {Kind::Build_Barrack, 1002, {1, 8, 23}},
    {Kind::Build_Hores, 1003, {0, 5, 20}},
    {Kind::Build_ShootingRange, 1004, {0, 5, 20}},
    {Kind::Build_Siege, 1015, {0, 0, 18}},
    {Kind::Build_Hospital, 1005, {1, 6, 20}},
    {Kind::Build_Hospital, 1019, {0, 0, 12}},
    {Kind::Build_Smithy, 1006, {1, 6, 22}},
    {Kind::Build_Embassy, 1007, {1, 4, 18}},
    {Kind::Build_Villa, 1008, {0, 5, 20}},
    {Kind::Build_Villa, 1011, {0, 0, 14}},
    {Kind::Build_HeroExpAltar, 1009, {1, 5, 20}},
    {Kind::Build_Market, 1010, {0, 0, 23}},
    {Kind::Build_Altar, 1012, {1, 1, 12}},
    {Kind::Build_WarHalls, 1013, {1, 1, 16}},
    {Kind::Build_Prison, 1014, {0, 0, 14}},

    {Kind::Build_Farm, 2002, {0, 7, 22}},
    {Kind::Build_Farm, 2006, {0, 0, 15}},
    {Kind::Build_Loggingfield, 2003, {0, 7, 22}},
    {Kind::Build_Loggingfield, 2010, {0, 0, 15}},
    {Kind::Build_Quarry, 2004, {0, 5, 20}},
    {Kind::Build_Quarry, 2008, {0, 0, 15}},
    {Kind::Build_Ore, 2005, {0, 4, 20}},
    {Kind::Build_Ore, 2009, {0, 0, 15}},
    {Kind::Build_GoblinShop, 2001, {1, 1, 1}},
    {Kind::Build_HeroCemetery, 2014, {1, 1, 1}},
    {Kind::Build_Gold, 2015, {1, 1, 6}},
};

// A count of 0 is stored all the same, unlike a building of level 0: a newcomer gets an entry for
// SLAVE_COUNT that holds 0.
constexpr std::pair<int, ByStart> resources[] = {
    {SILVER, {2000, 150000, 700000}}, {FOOD, {3000, 160000, 750000}}, {WOOD, {3000, 150000, 700000}},
    {STONE, {3000, 120000, 650000}},  {ORE, {3000, 60000, 500000}},   {SLAVE_COUNT, {0, 20, 9000}},
};

void addBuilding(Player &player, const FirstBuilding &building, int level)
{
    auto &entry = *player.city().add_buildinglist();
    write(*entry.mutable_buildingid(), {building.kind, player.world.newID()});
    entry.mutable_mapblock()->set_lv(level);
    entry.mutable_mapblock()->mutable_posinfo()->set_x(building.place);
    // A building that asks for a higher city level is placed at its full level but locked, and its
    // power isn't counted. The others add theirs at once.
    if (GlobalLT::GetBuildUnlockCond(building.kind) > player.city().mapblock().lv())
        entry.mutable_mapblock()->set_blockstate(int(BlockState::BuildingLock));
    else
        player.goods()[POWER] += BuildLT::GetPower(building.kind, level);
}

void store(Player &player, int resource, std::int64_t count)
{
    // It appends without looking for an older entry, so each resource must be stored just once;
    // CULTURE_LEVEL is therefore not in the table.
    write(*player.city().mutable_cityresource()->add_resourcelist(), {resource, count});
}

// Newcomers settle beside each other, so that they meet, and far from the strong.
MapPoint freePlace(const World &world)
{
    constexpr int Between = 5, InARow = 20;
    const Survey kingdom(world);
    // The spots lie 5 tiles apart in rows of 20. Neighbour 1 is (45, 50), 19 is (135, 50), and 20
    // begins the next row at (40, 55). Counting from 1 leaves out (40, 50).
    for (int neighbour = 1;; ++neighbour) {
        const MapPoint place(40 + neighbour % InARow * Between, 50 + neighbour / InARow * Between);
        // The first spot beyond the map ends the search, which would otherwise go on without end
        // when no spot is free.
        if (!place.isOnMap())
            throw std::runtime_error("there is no place for another city");
        if (Kingdom::isLand(place) && !kingdom.hasPlayerAt(place))
            return place;
    }
}
}

void foundCity(Player &player, Start start)
{
    auto &city = player.city();
    write(*city.mutable_cityid(), {CityOnMap, player.id});
    city.mutable_mapblock()->set_lv(int(buildings[0].level.of(start)));
    write(*city.mutable_mapblock()->mutable_posinfo(), freePlace(player.world));
    city.mutable_mapblock()->mutable_posinfo()->set_kingdom(World::Kingdom);
    for (const FirstBuilding &building : buildings)
        if (const std::int64_t level = building.level.of(start))
            addBuilding(player, building, int(level));
    for (const auto &[resource, count] : resources)
        store(player, resource, count.of(start));
    // Asked for once the buildings stand, so the limit is worked out for the furnished city.
    store(player, CULTURE_LEVEL, BuildingRules::cultureLimit(player));

    constexpr int TwoHours = 2 * 3600;
    if (start != Start::Newcomer)
        beginUpgrade(player, Kind::Build_Quarry, 40 * 60);
    // The mark goes 7200 seconds into the past before grow is called, so that the city has two
    // hours to catch up on. The other way round, grow would run without that mark.
    player.state<saved::City>().set_grownuntil(player.world.now() - TwoHours);
    grow(player);
}
