/*
 * Draws the land around the sample player's city with one of each thing that can stand there, and
 * opens the small map as a second page. The map layer is put into the window first; tiles, cities,
 * monsters and a march are then gathered in one SampleKingdom and told together at the end.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/MiniMapScrollLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
// Two strangers with fixed parts: one bears a title, the other's city burns.
constexpr std::int64_t Titled = FirstSampleStranger + 1, Beaten = FirstSampleStranger + 2;

void honour(std::int64_t player)
{
    constexpr int Marshal = 901;
    // Called only so that the manager exists and can listen when the titles are heard below.
    throneWarMgr();
    tutorial::AllianceThroneWarPB titles;
    write(*titles.mutable_titledata()->add_titlelist(), {player, Marshal});
    hear(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, titles);
}

// All that can be seen on the map, around the sample player's city.
void showNeighbourhood()
{
    // Must come before homePoint is read, as every place below is counted from it.
    cityMgr().SetCityPos(118, 340); // where the woods end and the sand begins
    addWidgetToCurWindow(make<MapLayer>(), Layer::Scene);
    const MapPoint home = homePoint(), prey = home + MapPoint(2, 0);
    const std::int64_t self = playerMgr().GetPlayerid();
    SampleKingdom kingdom;
    // A square of 19 by 19 points, 361 in all, is laid out first; the calls below then fill single
    // points of it.
    for (int x = -9; x <= 9; ++x)
        for (int y = -9; y <= 9; ++y)
            kingdom.at(home + MapPoint(x, y));
    kingdom.city(home, self, 8, true);
    kingdom.city(home + MapPoint(-2, -4), Titled, 22);
    honour(Titled);
    setOnFire(kingdom.city(home + MapPoint(3, 4), Beaten, 9));
    kingdom.monster(prey, Wolf);
    // The dragon also gets an entry in its declare list, with the titled stranger as the player of
    // that army.
    kingdom.monster(home + MapPoint(-4, -2), Dragon)
        .add_bedeclarelist()
        ->mutable_armyinfo()
        ->set_playerid(Titled);
    kingdom.camp(home + MapPoint(0, 2), Titled, 22);
    kingdom.gathered(home + MapPoint(4, 2), RockyHill + 2, Beaten, 21);
    kingdom.field(home + MapPoint(-3, -1), WildFields + 3);
    // The player's own march goes to the wolf, two points from home.
    kingdom.march(BattleQueue_Battle, home, prey, self, 25, 4000, 5000);
    kingdom.tell();
}
}

Samples mapSamples()
{
    return {nullptr,
            {
                {"map", showNeighbourhood},
                {"minimap", [] { push(make<MiniMapScrollLayer>()); }},
            }};
}
