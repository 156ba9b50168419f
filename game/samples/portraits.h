#pragma once
#include <cstdint>
#include <span>
#include <string_view>

// The portraits that fit an invented player's name: a woman's or a man's.
std::span<const int> portraitsFor(std::string_view name);
// One of them.
int portraitFor(std::string_view name, std::int64_t playerID);
