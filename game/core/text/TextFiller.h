#pragma once
#include "game/core/text/TextValue.h"
#include <string>
#include <string_view>

// fillText() for a text that players read, known by its key: a value keeps its writing's direction to itself,
// and a slot that lacks its value is logged.
std::string fillText(std::string_view text, const TextSlots &slots, std::string_view key);
