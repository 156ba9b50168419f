#pragma once
#include "game/core/MapPoint.h"
#include "proto/WorldMapPB.fwd.h"
#include <optional>
#include <set>
#include <vector>

class Player;
class World;

// Everybody's map hears what these tiles are like now.
void tellOfTiles(const World &, const std::set<MapPoint> &);
// The tiles as he is told of them: without the marches that only their owner sees, and with `onlyNews`
// without those of which he has heard just the same before.
tutorial::MapDataPB tilesFor(Player &, tutorial::MapDataPB, bool onlyNews = false);
// A city has come or left, and with it perhaps a settler whom it crowds out.
void tellOfCity(const World &, MapPoint city);
// The public records of these players and settlers; with `onlyNews`, without those that he has heard before.
void tellOfRulers(Player &to, const std::set<std::int64_t> &, bool onlyNews = false);
// Nothing before he has first asked for the map.
std::optional<MapPoint> lookedAt(const Player &);

// Ring by ring, as far as they lie in the kingdom.
std::vector<MapPoint> tilesAround(MapPoint, int farthest);
