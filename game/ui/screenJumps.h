#pragma once
#include "engine/base/Geometry.h"
#include "game/core/MapPoint.h"
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include <cstdint>
#include <optional>
#include <string>

// Opens screens on behalf of others, who know only what they want: a building's page, the place where a
// task wants something built, a part of the game.

// The page of a kind of building (or of a screen, by its number in Build_Cate). A locked building tells what
// unlocks it, and one that doesn't stand yet says so, unless its page is wanted all the same.
void openBuildingLayerByObjID(std::int64_t id, bool evenIfNotBuilt = false);

// Says that the building is locked, and which castle opens it.
void showLocked(ObjectId building);
// Says that none stands yet, with a button that leads to where it can be built.
void noBuildPopWindow(std::int64_t kind, const std::string &text = {}, const std::string &title = {});

// Where a task sends the player: to the building to upgrade, to a free place for it, or to a screen.
void buildBuildingToLevel(std::int64_t id, int level);
void doBuildTask(std::int64_t taskID);
// The academy, which is open, shows this technology.
inline constexpr ViewEvent<std::int64_t> event_show_technology;

// A part of the game by its moduleID, or a building.
void openModuleById(std::int64_t id);
void jumpToAlliance();

// Back to the city or the map.
void popToMain();

// Leaves all pages for the map, which shows this tile, with a pointer on it on demand; or the player's city.
void jumpToTile(MapPoint, bool isMarked = false);
void jumpToMap();
// Says that an army can't go there, with a button that shows the place.
void refuseWay(const std::string &why, MapPoint);

// The city scrolls there.
struct CityPlace {
    bool isInside = true;                     // the walls
    std::int64_t ObjectID = 0, PrivateID = 0; // no instance: the first free place for this kind
};
inline constexpr ViewEvent<CityPlace> event_city_move_to_buildpos, event_city_move_to_empty_block;

// The map shows this tile, or the player's own city.
struct MapPlace {
    std::optional<Vec2> point;
    bool isMarked = false;
};
inline constexpr ViewEvent<MapPlace> event_tiaozhuang_world_change;
