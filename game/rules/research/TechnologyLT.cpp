/*
 * Keeps the levels of each technology in a list where the level is the index, and answers
 * questions about them by id and level. The getters for a single level share find, which logs a
 * bad id or level and hands out an empty row instead of failing. researchBill joins the table's
 * cost and time with what the realm changes about them today.
 */
#include "game/rules/research/TechnologyLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/Realm.h"
#include "game/rules/goods/CostRules.h"
#include <algorithm>
#include <unordered_map>

namespace
{
struct TechnologyRow {
    std::int64_t Index = 0, ResearchTime = 0;
    int Lv = 0;
    PairList UnlockCond, ResearchCond, Result;

    void read(TableReader &cell)
    {
        std::int64_t Cate = 0;
        cell("Index", Index)("Lv", Lv)("UnlockCond", UnlockCond).maybe("ResearchCond", ResearchCond);
        cell("ResearchTime", ResearchTime).maybe("Result", Result)("Cate", Cate);
        expectCategory(cell, "Index", Index, {ARMY_TECH, FORTIFICATION_TECH, ECONOMY_TECH, RESOURCE_TECH});
        // The category stands in the row and also follows from the id, so the two are held against
        // each other.
        if (Cate != ItemLibClassify::GetCateIDOID(Index))
            cell.mistake("Cate: the id belongs to another category");
    }
};

struct Technologies {
    std::unordered_map<std::int64_t, std::vector<TechnologyRow>> levels;
    std::vector<std::int64_t> ids; // in the table's order

    Technologies()
    {
        for (TableReader cell("L_Technology"); cell.next();) {
            TechnologyRow row;
            row.read(cell);
            std::vector<TechnologyRow> &known = levels[row.Index];
            // The level must equal the number of rows kept so far for this id. The third row of a
            // technology thus has Lv 2 and lands at index 2, which is what find relies on.
            cell.expectTurn("Lv", row.Lv, std::ssize(known));
            // Level 0 alone doesn't put a technology on the list; it enters with its first level
            // that can be researched.
            if (row.Lv == 1)
                ids.push_back(row.Index);
            known.push_back(std::move(row));
        }
    }
};
const Lookup<Technologies> technologies;

const TechnologyRow &find(std::int64_t id, int lv)
{
    const auto *found = findIn(technologies->levels, id);
    if (found && lv >= 0 && lv < int(found->size()))
        return (*found)[lv];
    logError("no technology " + std::to_string(id) + " of level " + std::to_string(lv));
    // Callers pass on references to parts of this row, so it has to outlive the call.
    static const TechnologyRow none;
    return none;
}
}

const std::vector<std::int64_t> &TechnologyLT::TechnologyIDList()
{
    return technologies->ids;
}

int TechnologyLT::GetTechnologyMaxLevel(std::int64_t id)
{
    const auto *found = findIn(technologies->levels, id);
    // Level 0 takes a row too: eleven rows mean that the highest level is 10.
    return found ? int(found->size()) - 1 : 0;
}

const PairList &TechnologyLT::GetUnlockCond(std::int64_t id, int lv)
{
    return find(id, lv).UnlockCond;
}

const PairList &TechnologyLT::GetResearchCond(std::int64_t id, int lv)
{
    return find(id, lv).ResearchCond;
}

std::int64_t TechnologyLT::GetResearchTime(std::int64_t id, int lv)
{
    return find(id, lv).ResearchTime;
}

Bill TechnologyLT::researchBill(const Realm &realm, std::int64_t id, int lv)
{
    // Only the time is raised to level 1. The cost below still comes from the level asked for, so
    // at level 0 the bill shows the first level's time with level 0's own cost.
    const auto work = double(GetResearchTime(id, std::max(lv, 1)));
    return {CostRules::changed(GetResearchCond(id, lv), realm.todaysChange(Get_Academy)),
            secondsOf(realm, work, PropertyAdditionID::ResearchSpeed)};
}

const PairList &TechnologyLT::GetResult(std::int64_t id, int lv)
{
    return find(id, lv).Result;
}
