#pragma once
#include "game/core/text/TextValue.h"
#include <cstdint>
#include <string>
#include <vector>

// Words and values side by side, each language with its own signs and order.

// "Power: 1,200"; without a value, what stands before it.
std::string labelled(TextValue label, TextValue value = "");
// "12/80"; in Arabic it runs from the right, though digits alone wouldn't.
std::string outOf(TextValue part, TextValue whole);
// The same of large numbers: "9,800/15k"
std::string outOfInK(std::int64_t part, std::int64_t whole);
// "6.9% → 7.2%", which runs from the right in Arabic, too
std::string risingTo(TextValue now, TextValue next);
// "Wood x5"
std::string severalOf(TextValue name, TextValue count);
// "Level 3 Ruby", of "Level 3" and "Ruby"
std::string ofLevel(TextValue level, TextValue name);
// "Level 5 Quarry", of 5 and "Quarry": a building or a technology.
std::string atLevel(TextValue level, TextValue name);
// "Food, wood, stone"
std::string listed(const std::vector<std::string> &things);
