#pragma once
#include "localserver/marches/armies.h"
#include "proto/WorldMapPB.fwd.h"
#include <vector>

struct Sighting;
using Tile = tutorial::MapBlockRecord;

// What any feature may add to the marches, with Handlers::add. camps.cpp is a small example.

// A kind of tile that armies can attack or occupy. Nobody sets out for a kind without such a rule.
struct Target {
    MapBlockCate tile;
    // An ErrDefine code; distance, allies and the player's own shield are checked for all.
    int (*refuses)(const Player &, const Tile &) = nullptr;
    // An army has arrived, or all of a rally's. Each must be told to stay or to go home.
    void (*reached)(World &, std::vector<Army>, const Tile &) = nullptr;
    // What scouts see there.
    void (*sight)(const World &, const Tile &, Sighting &) = nullptr;
};

// A kind of march, and what its army does on arrival.
struct Errand {
    BattleQueue_Cate cate;
    void (*arrived)(World &, Army);
};

// Hears of each army that has set out, changed or come home, and of its rally.
struct ArmyWatcher {
    void (*changed)(World &, const Army &);
};

// Adds what a feature knows of a tile on which something stands, such as who holds the throne.
struct TileDresser {
    void (*dress)(const World &, Tile &);
};

const Target *targetOf(const Tile &);
// What the army, or its rally, was sent against still stands there, and not something else.
bool isStillItsAim(const Army &, const Tile &);
// Whether the player may attack or occupy it: an ErrDefine code.
int checkTarget(const Player &, const Tile &);
// Sends an army that is out of its city against a tile, and warns the tile's owner.
void attack(World &, Army, const Tile &, BattleQueue_Cate = BattleQueue_Battle);
// Whoever is attacked hears of the army that has set out, unless it comes from a hidden camp.
void warnTarget(const World &, const Army &);
// They are there, unless the tile has become something else meanwhile: then they go home.
void reachTarget(World &, std::vector<Army>);
// Takes the fee and sends the report: an ErrDefine code.
int scout(Player &, MapPoint);
// How many more than these troops of the owner's scouts believe to see.
std::int64_t strawSoldiers(const World &, std::int64_t owner, std::int64_t troops);
