#pragma once
#include "game/model/map/BlockData.h"
#include "proto/WorldMapPB.pb.h"
#include <map>

// Makes up tiles and marches, and tells the map of them as the server would.
class SampleKingdom
{
public:
    using Tile = tutorial::MapBlockRecord;

    // Free land until it is made something else.
    Tile &at(MapPoint);
    Tile &monster(MapPoint, int blockID);
    Tile &field(MapPoint, int blockID);
    // The gatherer has 1000 of 6000, and 3000 of 3600 seconds before him.
    Tile &gathered(MapPoint, int blockID, std::int64_t playerID, std::int64_t armyID);
    Tile &camp(MapPoint, std::int64_t playerID, std::int64_t armyID);
    // The map learns of the city itself too.
    Tile &city(MapPoint, std::int64_t playerID, int level, bool shielded = false);
    Tile &garrison(int throneID, std::int64_t playerID, std::int64_t armyID);
    // The number of an army's march, which no army bears: who mistakes one for the other finds nothing.
    static constexpr std::int64_t queueOf(std::int64_t armyID) { return armyID + 500; }
    void march(BattleQueue_Cate, MapPoint out, MapPoint target, std::int64_t playerID, std::int64_t armyID,
               int left = 90, int whole = 200);

    void tell() const;
    // As the answer of a search.
    tutorial::MapDataPB message() const;

private:
    std::map<MapPoint, Tile> tiles;
};

// The city there has fallen, and bears a long name.
void setOnFire(const SampleKingdom::Tile &);

// One of the player's armies, with 900 healthy and 40 wounded troops of two kinds, and food.
void hearArmy(std::int64_t armyID, ObjectId hero);
