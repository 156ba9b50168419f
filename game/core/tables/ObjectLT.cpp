/*
 * Tells what using an object requires and brings, from L_Object for ordinary goods and
 * L_BuffObject for boosts, both held in one index. GetCond and GetResult look among the boosts
 * first and then among the objects, while GetBuffResult, GetNeedTime and GetRatio know boosts
 * only. An unknown id is logged and gives an empty answer. Reading the rows asks ItemLibClassify,
 * which builds its own index on the way if need be.
 */
#include "game/core/tables/ObjectLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <cmath>
#include <unordered_map>

namespace
{
struct ObjectRow {
    std::int64_t Index = 0;
    PairList Cond;
    std::vector<ObjectResult> Result;

    void read(TableReader &cell)
    {
        cell("Index", Index).once().any("Cond", Cond).maybe("Result", Result); // a condition may be a page
        // Library 0 means that the id has no place in the store.
        if (ItemLibClassify::GetLibraryOID(Index) == 0)
            cell.mistake("Index: the plan of ids has no goods with the number " + std::to_string(Index));
    }
};

struct BuffRow {
    std::int64_t ObjID = 0, NeedTime = 0;
    double Ratio = 0;
    PairList Cond, Result;

    void read(TableReader &cell)
    {
        cell("ObjID", ObjID)
            .once()
            .maybe("Cond", Cond)("NeedTime", NeedTime)("Result", Result)("Ratio", Ratio);
        expectCategory(cell, "ObjID", ObjID, {BUFF_ITEM, EXPEDITION_ITEM});
    }
};

struct Objects {
    std::unordered_map<std::int64_t, ObjectRow> objects;
    std::map<std::int64_t, BuffRow> boosts = readTable("L_BuffObject", &BuffRow::ObjID);
    std::map<std::int64_t, std::int64_t> speedUps;

    Objects()
    {
        for (ObjectRow &row : readTable<ObjectRow>("L_Object")) {
            // Has to come before the move below, which takes Result out of the row. The first
            // result's value is the one kept, rounded to a whole number.
            if (ItemLibClassify::GetCateIDOID(row.Index) == SEEP_UP_ITEM && !row.Result.empty())
                speedUps[row.Index] = std::llround(row.Result.front().value);
            objects[row.Index] = std::move(row);
        }
    }
};
const Lookup<Objects> table;

const BuffRow *boost(std::int64_t id)
{
    const BuffRow *row = findIn(table->boosts, id);
    // An ordinary object simply isn't a boost, so only an id that neither table has is worth a
    // line in the log.
    if (!row && !table->objects.contains(id))
        logLine("no boost has the id " + std::to_string(id));
    return row;
}

const ObjectRow *object(std::int64_t id)
{
    const ObjectRow *row = findIn(table->objects, id);
    if (!row)
        logLine("no object has the id " + std::to_string(id));
    return row;
}
}

bool readCell(std::string_view cell, ObjectResult &result)
{
    // Each cut takes the part before the colon and leaves the rest in cell: "7:20:3" gives key 7,
    // value 20 and rate 3. With "7:20" nothing is left, and the rate keeps its default.
    std::string_view key = cutAt(cell, ':'), value = cutAt(cell, ':');
    return readCell(key, result.key) && readCell(value, result.value) &&
           (cell.empty() || readCell(cell, result.rate));
}

// Keeps key and value of each result in order and drops the rate.
PairList thingsIn(const std::vector<ObjectResult> &results)
{
    PairList things;
    for (const ObjectResult &result : results)
        things.push_back({result.key, result.value});
    return things;
}

PairList ObjectLT::GetCond(std::int64_t ObjectID)
{
    // Asks the index directly instead of through boost(), so that an id unknown to both tables is
    // logged once, by object().
    if (const BuffRow *row = findIn(table->boosts, ObjectID))
        return row->Cond;
    const ObjectRow *row = object(ObjectID);
    return row ? row->Cond : PairList();
}

std::vector<ObjectResult> ObjectLT::GetResult(std::int64_t ObjectID)
{
    std::vector<ObjectResult> results;
    if (const BuffRow *row = findIn(table->boosts, ObjectID)) {
        // A boost's bonuses carry no rate, so that of ObjectResult stays at its default.
        for (const IdValue &bonus : row->Result)
            results.push_back({bonus.id, bonus.value});
    } else if (const ObjectRow *row = object(ObjectID))
        results = row->Result;
    return results;
}

std::map<std::int64_t, double> ObjectLT::GetBuffResult(std::int64_t ObjectID)
{
    // If a row names one bonus twice, the later value stands.
    std::map<std::int64_t, double> bonuses;
    if (const BuffRow *row = boost(ObjectID))
        for (const IdValue &bonus : row->Result)
            bonuses[bonus.id] = bonus.value;
    return bonuses;
}

std::optional<std::int64_t> ObjectLT::GetNeedTime(std::int64_t ObjectID)
{
    const BuffRow *row = boost(ObjectID);
    // Nothing means that the id is no boost, which a time of 0 would hide.
    return row ? std::optional(row->NeedTime) : std::nullopt;
}

std::optional<double> ObjectLT::GetRatio(std::int64_t ObjectID)
{
    const BuffRow *row = boost(ObjectID);
    return row ? std::optional(row->Ratio) : std::nullopt;
}

std::map<std::int64_t, std::int64_t> ObjectLT::GetSpeedUps()
{
    // Handed out as a copy, which stays good after forgetTables().
    return table->speedUps;
}
