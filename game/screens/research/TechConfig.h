#pragma once
#include <cstdint>
#include <span>
#include <vector>

// One of the academy's trees.
struct TechTree {
    std::int64_t cate = 0;  // a category of objectCateID
    const char *icon = "";  //
    const char *title = ""; // a key
    const char *json = "";  // the layout that gives each technology its place
    std::int64_t first = 0; // the technologies are numbered
    int count = 0;          // without a gap

    std::vector<std::int64_t> techIDs() const;
    bool holds(std::int64_t technology) const { return technology >= first && technology < first + count; }
};

// In the order in which the academy lists them.
std::span<const TechTree> techConfig();
// Nothing for what is no technology of the academy.
const TechTree *techTreeOf(std::int64_t technology);
