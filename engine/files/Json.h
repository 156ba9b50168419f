#pragma once
#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

// Reads JSON from outside: nothing when it is damaged, longer than `most` bytes or nested too deeply.
std::optional<nlohmann::json> parseJson(std::string_view text, std::size_t most = 16 << 20);

// A field of an object, or the other value when it is missing or of another kind. A number that comes as
// a text ("12") counts as the number.
std::string jsonText(const nlohmann::json &, std::string_view key, std::string_view otherwise = "");
std::int64_t jsonInteger(const nlohmann::json &, std::string_view key, std::int64_t otherwise = 0);
