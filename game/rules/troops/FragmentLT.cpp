/*
 * Answers where a fragment can be found and how its troops are unlocked, from one table keyed by
 * fragment id. The lookups all go through find, which logs an id without a row and returns null;
 * they turn that into an empty answer.
 */
#include "game/rules/troops/FragmentLT.h"
#include "engine/base/Log.h"
#include "engine/base/find.h"
#include "game/core/tables/Lookup.h"
#include "game/core/tables/TableReader.h"
#include <array>
#include <map>
#include <string>

namespace
{
struct FragmentRow {
    std::int64_t ID = 0;
    std::vector<int> provenance;
    // Filled by position: chests, materials, monsters, draws. getProvenanceByID relies on this
    // order, so a new column belongs at the end.
    std::array<std::vector<std::int64_t>, 4> sources;
    FragmentShow show = FragmentShow::NotOpen;

    void read(TableReader &cell)
    {
        cell("ID", ID).once()("provenance", provenance)("boxID", sources[0])("materialID", sources[1]);
        cell("mosterID", sources[2])("lotteryID", sources[3])("show", show);
    }
};

struct Fragments {
    std::map<std::int64_t, FragmentRow> FragmentList = readTable("L_Fragment", &FragmentRow::ID);
};
const Lookup<Fragments> fragments;

// The row belongs to the table, so callers copy out what they return.
const FragmentRow *find(std::int64_t id)
{
    if (const auto *found = findIn(fragments->FragmentList, id))
        return found;
    logError("no fragment " + std::to_string(id));
    return nullptr;
}
}

std::vector<int> FragmentLT::getProvenance(std::int64_t id)
{
    const FragmentRow *row = find(id);
    return row ? row->provenance : std::vector<int>();
}

std::vector<std::int64_t> FragmentLT::getProvenanceByID(std::int64_t id, int sourceKind)
{
    const FragmentRow *row = find(id);
    // Kinds count from 1 and the array from 0, so kind 3 reads sources[2]. A kind outside 1 to 4
    // gives an empty list without a log entry.
    if (!row || sourceKind < 1 || sourceKind > int(row->sources.size()))
        return {};
    return row->sources[sourceKind - 1];
}

std::optional<FragmentShow> FragmentLT::GetTroopFragmentShow(std::int64_t id)
{
    const FragmentRow *row = find(id);
    return row ? std::optional(row->show) : std::nullopt;
}
