#pragma once
#include "game/rules/events/PointEvent.h"
#include "game/ui/widgets/TableRow.h"
#include <string>
#include <vector>

// A milestone in a list: its heading, and a line for each reward with the points that it takes and a tick
// once they are reached. The unit stands before the points.
void addMilestoneRows(std::vector<TableRow> &, int number, const PointEvent::Milestone &,
                      const std::string &unit = "");
