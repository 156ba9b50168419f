#pragma once
#include "game/core/constants/events.h"
#include "game/ui/widgets/TableRow.h"
#include <string>
#include <vector>

// The rewards of one kind of the new players' event: a row for each day, each threshold or each band of
// places.
std::vector<TableRow> newcomerRows(NewActivityType);
// What stands before its thresholds: patrons reach theirs in dollars.
std::string unitOf(NewActivityType);
// The veil is over the screen until the server has answered.
void claimStage(int id);
