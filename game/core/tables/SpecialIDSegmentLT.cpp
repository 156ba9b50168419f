/*
 * Answers whether an id stands in one of two tables, each read into a set of its ObjID column and
 * held together behind one Lookup.
 */
#include "game/core/tables/SpecialIDSegmentLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <string>
#include <unordered_set>

namespace
{
struct IdRow {
    std::int64_t ObjID = 0;

    void read(TableReader &cell) { cell("ObjID", ObjID); }
};

struct IdLists {
    std::unordered_set<std::int64_t> notForSale = ids("L_ObjectNotForSale"),
                                     unlocking = ids("L_UnlockTechID");

    // The set drops repeated ids, so a row that stands twice in the table changes no answer.
    static std::unordered_set<std::int64_t> ids(const std::string &table)
    {
        std::unordered_set<std::int64_t> ids;
        for (const IdRow &row : readTable<IdRow>(table))
            ids.insert(row.ObjID);
        return ids;
    }
};
const Lookup<IdLists> lists;
}

bool SpecialIDSegmentLT::CheckObjectIDInObjectNotForSale(std::int64_t ObjectID)
{
    return lists->notForSale.contains(ObjectID);
}

bool SpecialIDSegmentLT::CheckObjectIDInUnlockTechID(std::int64_t technologyID)
{
    return lists->unlocking.contains(technologyID);
}
