#pragma once
#include "game/core/MapPoint.h"
#include "game/rules/marches/BattleRules.h"
#include "game/rules/troops/TroopItem.h"
#include "localserver/marches/Battle.h"
#include "localserver/marches/marches.pb.h"
#include "proto/ArmyPB.pb.h"
#include "proto/WorldMapPB.fwd.h"
#include <functional>
#include <optional>
#include <set>
#include <vector>

class World;
using Army = saved::Army;

// All armies outside their cities. An Army is a copy: it is changed, and then handed to one of the functions
// that keep it, which tell its owner, everybody's map and the ArmyWatchers.

std::optional<Army> findArmy(const World &, std::int64_t id);
// The oldest first.
std::vector<Army> armiesWhere(const World &, const std::function<bool(const Army &)> &);
// A player's, wherever they are, and as his city lists them.
std::vector<Army> armiesOf(const Player &);
google::protobuf::RepeatedPtrField<tutorial::ArmyInfoPB> armyRecords(const Player &);
// Those that do this on a tile.
std::vector<Army> armiesAt(const World &, MapPoint, Army::Doing);

bool isReturning(const Army &);
std::int64_t healthyTroops(const Army &);
BattleRules::Bonuses bonusesOf(const World &, const Army &);
// What it can still take up.
double freeLoad(const World &, const Army &);
Fighter fighterOf(const World &, const Army &);
tutorial::ArmyInfoPB armyRecord(const Army &);
tutorial::MarchRecord marchRecord(const World &, const Army &);

// Where it is by now, also halfway.
MapPoint positionOf(const World &, const Army &);
// Where a player's or a settler's city stands, or the camp of the throne's guardians.
MapPoint homeOf(const World &, std::int64_t owner);
// In seconds, by the rule that the phone shows.
double moveTime(const World &, const Army &, MapPoint from, MapPoint to);

// An army is drawn up from what a phone names, and checked: an ErrDefine code. Only then is it taken from the
// city, which gives it its id. A hero of {} is none.
Army drawUp(const Player &, ObjectId hero, const TroopCounts &, BattleQueue_Cate);
int checkArmy(const Player &, const Army &);
void takeFromCity(Player &, Army &);
// One of somebody who is no player. It stands at his home.
Army armyOf(World &, std::int64_t owner, MapPoint home, const std::vector<Squad> &);

// From where it is. When it arrives, the Errand of that kind of march hears of it.
void march(World &, Army, BattleQueue_Cate, MapPoint target, double seconds);
// On the tile that it has reached. With seconds, it goes home after them.
void stay(World &, Army, Army::Doing, std::int64_t seconds = 0);
// From wherever it is, also from halfway; one that gathers takes along what it has.
void sendHome(World &, Army, BattleQueue_Cate = BattleQueue_BackCity);
// It goes on with what it does.
void keep(World &, const Army &);

// For the map: the tiles that armies leave, head for or stay on, and what one of them shows of that.
std::set<MapPoint> tilesOfArmies(const World &);
void showArmies(const World &, tutorial::MapBlockRecord &);
// Where the player's armies gather, camp or hold a building.
void sendOwnPoints(Player &);
