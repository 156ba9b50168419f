#pragma once
#include "localserver/marches/rules.h"
#include "localserver/throne/throne.h"
#include "localserver/throne/throne.pb.h"
#include <vector>

// What the files of the throne need of each other.

// --- The war

using ThroneSite = saved::ThroneWar::Site;

const saved::ThroneWar &throneWar(const World &);
// By the id of a building or camp.
const ThroneSite &siteOf(const World &, int id);
ThroneSite &changeSite(World &, int id);
MapPoint placeOfSite(int id);
// Everybody's map hears what the throne and all around it are like now.
void tellOfThrone(const World &);
// Whether the player may fight for it at all: an ErrDefine code.
int refusalOfWar(const Player &);

// --- Who stands there

// The holders of a building, as they came.
std::vector<Army> garrisonsOf(const World &, int id);
// All that the tables give it.
void postGuards(World &, int id);
// Without squads when they are beaten.
Fighter guardsOf(const World &, int id);
// Fights its guards and garrisons, reports, and sends those of them home that are beaten. The attackers are
// changed but not kept. True when they have won.
bool storm(World &, std::vector<Army> &attackers, const Tile &);

// All four camps are manned; all four are left.
void guardiansReturn(World &);
void guardiansLeave(World &);

// The kingdom's own alliances look at the throne after so many seconds.
void awaitPretenders(World &, std::int64_t seconds);
// Nobody sees the battles of their people. What their armies would have done by now counts like everybody's.
void pretendersFight(World &);

// --- Its end

// For so many seconds.
void crown(Player &, std::int64_t seconds);
// All titles are void.
void endReign(World &);
void sendWarRewards(World &);
// Players with their counts, the best first.
std::vector<std::pair<std::int64_t, std::int64_t>>
ranked(const google::protobuf::Map<std::int64_t, std::int64_t> &);
