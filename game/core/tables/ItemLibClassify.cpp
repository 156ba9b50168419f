/*
 * Leads from an object's id to its category, and from there to its library in the store. The first
 * step uses the plan of ids from itemID, ranges that are sorted and must not overlap; the second
 * uses L_StoreHouse, and GetLibraryOID joins both. Other tables check their own ids against the
 * plan while they are read, so it may be built in the middle of another table's reading.
 */
#include "game/core/tables/ItemLibClassify.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <algorithm>
#include <string>
#include <unordered_map>

namespace
{
struct PlanRow : IdRange {
    std::string Name;
    std::optional<int> Category;

    void read(TableReader &cell)
    {
        cell("Name", Name)("Category", Category)("BEGINID", BEGINID)("ENDID", ENDID)("COLOR", COLOR);
        if (BEGINID > ENDID)
            cell.mistake("ENDID: lies before BEGINID");
    }
};

struct Plan {
    std::vector<PlanRow> rows; // by their ids
    std::unordered_map<int, std::vector<IdRange>> ranges;

    Plan() : rows(readTable<PlanRow>("itemID"))
    {
        // Once sorted, comparing neighbours is enough to find an overlap, and find() can count on
        // one range at most for an id.
        std::sort(rows.begin(), rows.end(), [](auto &a, auto &b) { return a.BEGINID < b.BEGINID; });
        for (std::size_t i = 1; i < rows.size(); ++i)
            if (rows[i].BEGINID <= rows[i - 1].ENDID)
                throw TableError("itemID.csv: the ids " + std::to_string(rows[i].BEGINID) +
                                 " and on belong to " + rows[i - 1].Name + " and to " + rows[i].Name);
        // A range without a category stays in rows, where find() still meets it for its name and
        // colour, but it is listed under no category.
        for (const PlanRow &row : rows)
            if (row.Category)
                ranges[*row.Category].push_back(row);
    }
    const PlanRow *find(std::int64_t id) const
    {
        // Finds the first range that begins after the id, so only the one before it can hold the
        // id. With 1 to 10 and 20 to 30, the id 15 stops at the second, and the first doesn't hold
        // it: null.
        auto next = std::upper_bound(rows.begin(), rows.end(), id,
                                     [](std::int64_t id, const PlanRow &row) { return id < row.BEGINID; });
        return next != rows.begin() && std::prev(next)->holds(id) ? &*std::prev(next) : nullptr;
    }
};
const Lookup<Plan> plan;

struct StoreHouseRow {
    int Index = 0;
    std::vector<int> ObjectCate;

    void read(TableReader &cell) { cell("Index", Index).once()("ObjectCate", ObjectCate); }
};

// The list keeps the order of the table. A category named by two libraries belongs to the later
// one.
struct Libraries {
    std::vector<int> list;
    std::unordered_map<std::int64_t, int> ofCategory;

    Libraries()
    {
        for (const StoreHouseRow &row : readTable<StoreHouseRow>("L_StoreHouse")) {
            list.push_back(row.Index);
            for (int category : row.ObjectCate)
                ofCategory[category] = row.Index;
        }
    }
};
const Lookup<Libraries> libraries;

struct GroupRow {
    int Index = 0, Count = 0;

    void read(TableReader &cell) { cell("Index", Index).once()("Count", Count); }
};

struct Groups {
    std::vector<GroupRow> rows = readTable<GroupRow>("L_ObjectGroupSet");
};
const Lookup<Groups> groups;
}

std::int64_t ItemLibClassify::GetCateIDOID(std::int64_t ObjectID)
{
    const PlanRow *row = plan->find(ObjectID);
    // An id in a range without a category is also its own category, just like one outside the
    // plan.
    return row && row->Category ? *row->Category : ObjectID;
}

const std::vector<IdRange> &ItemLibClassify::GetObjectIDInfo(int category)
{
    return valueIn(plan->ranges, category);
}

const std::vector<int> &ItemLibClassify::GetLibraryList()
{
    return libraries->list;
}

std::optional<int> ItemLibClassify::GetLibraryCID(std::int64_t category)
{
    const auto *found = findIn(libraries->ofCategory, category);
    return found ? std::optional(*found) : std::nullopt;
}

int ItemLibClassify::GetLibraryOID(std::int64_t ObjectID)
{
    // First the category, then its library. An id outside the plan is looked up as if it were a
    // category itself.
    return GetLibraryCID(GetCateIDOID(ObjectID)).value_or(0);
}

std::optional<int> ItemLibClassify::GetPileNumByCID(std::int64_t category)
{
    for (const GroupRow &row : groups->rows)
        if (row.Index == category)
            return row.Count;
    return {};
}

std::optional<Colors> GetPropertyColor(std::int64_t ObjectID)
{
    const PlanRow *row = plan->find(ObjectID);
    // Nothing both for an id outside the plan and for a range without a colour.
    return row ? row->COLOR : std::nullopt;
}

void expectCategory(const TableReader &cell, const char *column, std::int64_t id,
                    std::initializer_list<std::int64_t> categories)
{
    // An id outside the plan counts as its own category, so it passes if the list names that very
    // id.
    const std::int64_t category = ItemLibClassify::GetCateIDOID(id);
    if (std::find(categories.begin(), categories.end(), category) == categories.end())
        cell.mistake(std::string(column) + ": the plan of ids gives " + std::to_string(id) + " to category " +
                     std::to_string(category));
}
