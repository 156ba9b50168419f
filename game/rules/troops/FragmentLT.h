#pragma once
#include <cstdint>
#include <optional>
#include <vector>

// How the kind of troops that a fragment belongs to is unlocked.
enum class FragmentShow { NotOpen = 0, ByResearch = 1, ByFragments = 2 };

// Where fragments are found. An id without a row is logged and answered with nothing.
struct FragmentLT {
    // The sources that its window offers: for troop fragments ranks of chests, else kinds of sources.
    static std::vector<int> getProvenance(std::int64_t id);
    // The ids of one kind of source: 1 chests, 2 material boxes, 3 monsters, 4 recruitment draws.
    static std::vector<std::int64_t> getProvenanceByID(std::int64_t id, int sourceKind);
    static std::optional<FragmentShow> GetTroopFragmentShow(std::int64_t id);
};
