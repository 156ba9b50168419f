/*
 * Keeps values of four kinds in a map and saves them as one JSON object. reload() fills the map,
 * choosing each kind by the JSON type; set() and remove() change the memory and mark it dirty;
 * flush() writes the whole map if it is dirty. The destructor flushes a last time.
 */
#include "engine/files/Preferences.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include <cmath>
#include <nlohmann/json.hpp>

using nlohmann::json;

namespace
{
constexpr const char *fileName = "preferences.json";

template <class T>
const T *as(const std::map<std::string, Preferences::Value, std::less<>> &values, std::string_view key)
{
    const auto found = values.find(key);
    // A missing key and a value of another kind both give null, so callers fall back alike.
    return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}
}

Preferences &preferences()
{
    static Preferences instance;
    return instance;
}

Preferences::Preferences()
{
    files(); // outlives this, for the last flush
    reload();
}

Preferences::~Preferences()
{
    flush();
}

void Preferences::reload()
{
    // Changes that were not flushed are lost here.
    values.clear();
    dirty = false;
    const auto bytes = readFile(files().writable(fileName));
    if (!bytes)
        return;
    const json saved = json::parse(*bytes, nullptr, false);
    if (!saved.is_object())
        return logError("the preferences are damaged, the game starts without them");
    // Whole numbers are tested before is_number(), which is true for them as well. Nulls, lists
    // and objects are left out, so the next flush that writes drops them from the file.
    for (const auto &[key, value] : saved.items()) {
        if (value.is_string())
            values.emplace(key, value.get<std::string>());
        else if (value.is_boolean())
            values.emplace(key, value.get<bool>());
        else if (value.is_number_integer())
            values.emplace(key, value.get<std::int64_t>());
        else if (value.is_number())
            values.emplace(key, value.get<double>());
    }
}

std::string Preferences::text(std::string_view key, std::string_view otherwise) const
{
    const auto *value = as<std::string>(values, key);
    return value ? *value : std::string(otherwise);
}

std::int64_t Preferences::integer(std::string_view key, std::int64_t otherwise) const
{
    if (const auto *value = as<std::int64_t>(values, key))
        return *value;
    const auto *value = as<double>(values, key);
    // Beyond about 9.22e18 the conversion would be undefined, and a NaN fails the comparison too.
    // A fraction is cut off: 3.9 gives 3.
    return value && std::abs(*value) < 9e18 ? std::int64_t(*value) : otherwise;
}

double Preferences::number(std::string_view key, double otherwise) const
{
    if (const auto *value = as<double>(values, key))
        return *value;
    const auto *value = as<std::int64_t>(values, key);
    return value ? double(*value) : otherwise;
}

bool Preferences::flag(std::string_view key, bool otherwise) const
{
    const auto *value = as<bool>(values, key);
    return value ? *value : otherwise;
}

void Preferences::set(std::string_view key, Value value)
{
    const auto found = values.find(key);
    // An equal value leaves the file alone. The kind counts as well: 1 and 1.0 differ.
    if (found != values.end() && found->second == value)
        return;
    values.insert_or_assign(std::string(key), std::move(value));
    dirty = true;
}

void Preferences::remove(std::string_view key)
{
    if (const auto found = values.find(key); found != values.end()) {
        values.erase(found);
        dirty = true;
    }
}

bool Preferences::flush()
{
    if (!dirty)
        return true;
    json saved = json::object();
    for (const auto &[key, value] : values)
        std::visit([&](const auto &plain) { saved[key] = plain; }, value);
    // After a failure it stays dirty, so the next flush tries again. Broken UTF-8 is replaced
    // because dump() would otherwise throw, which from the destructor would end the program.
    dirty =
        !files().write(files().writable(fileName), saved.dump(1, ' ', false, json::error_handler_t::replace));
    return !dirty;
}
