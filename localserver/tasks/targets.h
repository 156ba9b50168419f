#pragma once
#include "game/rules/tasks/TaskTarget.h"
#include "proto/GameTask.fwd.h"
#include <vector>

class Player;
struct Deed;
namespace saved
{
class Tally;
}

// How far a player is with a target. Some are read off his city, such as a building's level; the others are
// counted deed by deed, in a tally that begins when its keeper likes.

// Adds the deed for all of these targets that it brings nearer; those that differ only in their amounts share
// a count.
void count(saved::Tally &, const std::vector<TaskTarget> &, const Deed &);
// Never more than the target wants.
std::int64_t progressOf(const Player &, const TaskTarget &, const saved::Tally &);

// As the phone sees it: pending, or finished once the progress has reached the target.
tutorial::TaskPB taskRecord(int id, int taskType, const TaskTarget &, std::int64_t progress);
