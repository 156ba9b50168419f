#pragma once
#include "game/core/TimeInfo.h"
#include <memory>
#include <string>

struct Garrison;
struct PlayerData;
struct ThroneRecord;

// What the pages and popups of the throne say alike.

// The player's alliance holds it.
bool isOurs(const ThroneRecord &);

// In place of a name.
std::string nobody();
// "[LIO] Lionheart"; nobody for a player who isn't known or has none.
std::string allianceOf(const PlayerData *);
// Over an army on the map: that of a player, "" until it is known, or of the guardians.
std::string nameOfMarcher(std::int64_t ownerID);

// 0 for a time that doesn't run.
std::int64_t secondsLeft(const std::shared_ptr<TimeInfo> &);
std::string timeLeftText(std::int64_t seconds);

// Its troops by kind, after the hero of one of the player's own.
void showTroopDetails(const Garrison &);
// What being king brings.
void explainCrown();
