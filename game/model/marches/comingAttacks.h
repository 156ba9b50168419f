#pragma once
#include "game/model/map/BlockData.h"
#include <memory>
#include <optional>
#include <vector>

class MailItem;

// Who marches on the player's city, and then on an army of his that gathers or camps, each time the next to
// arrive first. Allies, and whoever will find the city under its shield, don't count.
std::vector<MarchRecord> comingAttacks();

// The way of the army that a letter warns of; nothing once it is there or has turned round.
std::shared_ptr<const TimeInfo> wayOfWarned(const MailItem &);

// The rally that a letter tells of, while it gathers or marches; nothing if the map doesn't show it.
std::optional<MarchRecord> rallyOf(const MailItem &);
