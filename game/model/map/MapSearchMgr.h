#pragma once
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/questions.h"
#include "game/model/map/BlockData.h"
#include "proto/WorldMapPB.fwd.h"
#include <vector>

// Something that a search has found.
struct FoundTile {
    BlockPtr tile;           // as the server last told of it
    double time = 0;         // seconds to march there
    bool isAttcking = false; // an army of the player is on its way
    bool gone = false;       // something else stands there by now
};

inline constexpr ViewEvent<> event_Find_Monster_Back, event_Atk_Monster_Back;

// Finds monsters, resources and cities near a place. The player may look again after a while, whatever for;
// the first look of a page that opens is free.
class MapSearchMgr : public Manager, public CmdHandler
{
public:
    MapSearchMgr();
    void Refresh() override;

    // A level of monsters or cities, or the object id of a resource; 0 for any. False when it is too early.
    bool ReqMonsterData(MapPoint, int level);
    bool ReqResourceData(MapPoint, int resource, bool first);
    bool ReqCityData(MapPoint, int level, bool first);
    // Seconds until the player may look again.
    std::int64_t waitingTime() const;
    // The object id of the resource that was looked for last; 0 for any.
    int wantedResource() const { return resource; }
    // An answer is awaited.
    bool isSearching() const { return searching; }

    // Monsters and fields: the highest first, then the nearest. event_Find_Monster_Back,
    // event_Find_Resource_Back and event_Find_City_Back tell when they are there.
    std::vector<FoundTile> getMapMonsterList() const;
    std::vector<FoundTile> getMapResourceList() const;
    const std::vector<FoundTile> &getMapCityList() const { return cities; }

    // A battle there is over, or the monster has left.
    void updateMapMonsterList(bool won, MapPoint);
    // The server tells of a tile. Fields and cities that are gone leave their lists.
    void tileArrived(const BlockPtr &);

private:
    using Tiles = std::vector<FoundTile>;
    bool ask(int action, MapPoint, int what, bool first);
    bool take(const tutorial::MapDataPB &, Tiles &into);

    Tiles monsters, resources, cities;
    double freeAgain = 0; // when the player may search again
    int resource = 0;
    bool searching = false;
    Subscription cityMoves;
};

inline constexpr auto &mapSearchMgr = sharedMgr<MapSearchMgr>;
