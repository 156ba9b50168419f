/*
 * Reads a task's goal from its table cell, part by part from left to right, and stops at the first
 * part that fails.
 */
#include "game/rules/tasks/TaskTarget.h"
#include "game/core/tables/TableCell.h"

// "3=0=20000=2" gives class 3, ids 0 and 20000 and an amount of 2. targetFinishNum isn't in the
// cell and keeps its value.
bool readCell(std::string_view cell, TaskTarget &target)
{
    return readCell(cutAt(cell, '='), target.targetClass) && readCell(cutAt(cell, '='), target.targetID) &&
           readCell(cutAt(cell, '='), target.targetOtherID) && readCell(cell, target.targetNum);
}
