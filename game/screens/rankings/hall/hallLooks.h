#pragma once
#include "engine/text/Label.h"
#include "game/core/InfoSection.h"
#include <string>
#include <vector>

struct HallBand;

// What the pages of the hall of fame have in common.

// Of a band's level, or of one of the first three places.
std::string honorEmblem(int level);
// The points of each place among a target's finishers.
InfoSection pointsByPlace();

// The panels of a band: what it brings each week, and its skins and bonuses.
Ref<Node> weeklyRewardPanel(const HallBand &);
Ref<Node> privilegesPanel(const HallBand &);

// A panel for a list, as high as its parts one under the other.
inline constexpr double SectionWidth = 572;
Ref<Node> sectionPanel(const char *picture, const std::vector<Ref<Node>> &parts);

// How long the player has played, behind words for it; it goes on counting.
void followPlayTime(Label &, std::int64_t seconds, std::string words = "");
