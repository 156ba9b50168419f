#pragma once
#include <string>
#include <vector>

// What only a whole program can show is measured in a process of its own: the benchmark starts itself with
// "--trial NAME", plays the game with these options, and prints lines of a name and a number.
int playTrial(const std::string &name, const std::vector<std::string> &options);

// How long the visit watches a still page.
inline constexpr int StillSeconds = 11;
