#pragma once
#include "game/model/alliance/activities/AllianceTechnologies.h"
#include <memory>
#include <string>

// What the rows and windows of the alliance's technologies all show.

// "3/10"
std::string levelText(const AllianceTechnology &);
// "Construction speed 4%"; empty for a technology without a boost.
std::string effectText(const AllianceTechnology &);
// The same, but while its boost works for the player, what that gives: one for a week is stronger.
std::string effectNow(const AllianceTechnology &);
std::int64_t expNeeded(const AllianceTechnology &);
// The time of its boost while that works for the player.
std::shared_ptr<const TimeInfo> runningBuff(const AllianceTechnology &);
// "Common", "High" or "Super", from 1.
std::string tierName(int tier);
// True when the player has as much; if not, the player is told.
bool checkEnough(std::int64_t ObjectID, double amount);
