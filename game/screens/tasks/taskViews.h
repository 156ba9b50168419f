#pragma once
#include "game/core/tables/TableCell.h"
#include "game/rules/tasks/TaskTarget.h"
#include "game/ui/widgets/TableRow.h"
#include <string>
#include <vector>

class Node;
class Sprite;

// What the pages of tasks have in common.

// A line for each thing, for a dark ground.
std::vector<TableRow> taskRewardRows(const PairList &, double width);
// "2,000/5,000"
std::string progressText(const TaskTarget &);
// The picture of an id; hidden when it has none.
void showTaskIcon(Sprite &, std::int64_t id);

// Asks for the reward of a task, and waits on the button.
void claimAt(const Node &button, std::int64_t taskID);
