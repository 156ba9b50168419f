#pragma once
#include "game/core/Manager.h"
#include "game/core/net/CmdPB.h"
#include "game/model/map/BlockData.h"

namespace tutorial
{
class MapDataPB;
}

// Finds monsters, resources and cities near a place. The player may look again after a while, whatever for;
// the first look of a page that opens is free.
class MapSearchMgr : public Manager, public CmdHandler
{
public:
    MapSearchMgr();
    void Refresh() override;

    // A level of monsters or cities, or the object id of a resource. False when it is too early.
    bool ReqMonsterData(MapPoint, int level);
    bool ReqResourceData(MapPoint, int resource, bool first);
    bool ReqCityData(MapPoint, int level, bool first);
    // Seconds until the player may look again.
    std::int64_t waitingTime() const;

    struct Found {
        BlockPtr tile;
        std::int64_t time = 0;   // seconds to march there
        bool isAttcking = false; // an army of the player is on its way
    };
    // The strongest first, then the nearest. event_Find_Monster_Back, event_Find_Resource_Back and
    // event_Find_City_Back tell when they are there.
    std::vector<Found> getMapMonsterList() const { return list(monsters); }
    std::vector<Found> getMapResourceList() const { return list(resources); }
    std::vector<Found> getMapCityList() const { return list(cities); }

    // A battle there is over, or nothing stands there any more.
    void updateMapMonsterList(bool won, MapPoint);
    void updateMapResourceList(MapPoint);

private:
    using Tiles = std::vector<BlockPtr>;
    bool ask(int action, MapPoint, int what, bool first);
    Tiles take(const tutorial::MapDataPB &) const;
    std::vector<Found> list(const Tiles &) const;
    void monstersFound(const tutorial::MapDataPB &);
    void resourcesFound(const tutorial::MapDataPB &);
    void citiesFound(const tutorial::MapDataPB &);

    Tiles monsters, resources, cities;
    std::int64_t oldTime = 0; // of the latest search that counts
    Subscription cityMoves;
};

MapSearchMgr &mapSearchMgr();
