#pragma once
#include <cstdint>
#include <string_view>

// One of the portraits that fit an invented player's name.
int portraitFor(std::string_view name, std::int64_t playerID);
