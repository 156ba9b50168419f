/*
 * Reads the tables of event tasks and of the new players' stages, and finds their rows by id or
 * type. Cells that pack several numbers go through one helper, which checks their count and sign.
 * The stages are sorted once on loading, and the selection by type keeps that order.
 */
#include "game/rules/events/ActivityLT.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <algorithm>

namespace
{
std::vector<std::int64_t> fields(TableReader &cell, const char *column, std::size_t count)
{
    std::string text;
    cell(column, text);
    std::ranges::replace(text, '=', ' ');
    std::vector<std::int64_t> numbers;
    // The size is compared before the minimum is taken, as an empty list has no minimum.
    if (!readCell(text, numbers) || numbers.size() != count || std::ranges::min(numbers) < 0)
        cell.mistake(std::string(column) + ": needs " + std::to_string(count) + " numbers of 0 and more");
    return numbers;
}

struct Tables {
    std::vector<SoloEventRow> tasks = readTable<SoloEventRow>("L_SoloEvent");
    std::vector<NewEventRow> stages = readTable<NewEventRow>("L_NewEvent");

    Tables() { std::ranges::sort(stages, {}, &NewEventRow::ID); }
};
const Lookup<Tables> tables;
}

void SoloEventRow::read(TableReader &cell)
{
    cell("TaskID", TaskID).once();
    // "3=0=5=2" gives kind 3, subject 0, level 5 and count 2.
    const auto target = fields(cell, "Target", 4);
    kind = int(target[0]);
    subject = target[1];
    level = int(target[2]);
    count = target[3];
    // Of the three numbers in the cell only the last, the points, is kept.
    points = fields(cell, "Prize", 3)[2];
    if (count < 1)
        cell.mistake("Target: asks for nothing");
}

void NewEventRow::read(TableReader &cell)
{
    cell("ID", ID).once()("Type", Type)("Value", Value)("Reward", Reward);
    const auto Stage = fields(cell, "Stage", 2);
    from = int(Stage[0]);
    to = int(Stage[1]);
}

const SoloEventRow *ActivityLT::SoloEvent(int TaskID)
{
    return findBy(tables->tasks, TaskID, &SoloEventRow::TaskID);
}

std::vector<NewEventRow> ActivityLT::GetNewEventRewardByType(NewActivityType type)
{
    // Works on a copy, since the other types are erased from it and the shared table must stay
    // whole.
    std::vector<NewEventRow> rows = tables->stages;
    std::erase_if(rows, [type](const NewEventRow &row) { return row.Type != type; });
    return rows;
}

const NewEventRow *ActivityLT::newEventStage(int id)
{
    return findBy(tables->stages, id, &NewEventRow::ID);
}
