#include "engine/files/Json.h"
#include "engine/base/readNumber.h"
#include <nlohmann/json.hpp>

using nlohmann::json;

std::optional<json> parseJson(std::string_view text, std::size_t most)
{
    constexpr int deepest = 64;
    if (text.size() > most)
        return std::nullopt;
    bool tooDeep = false;
    const auto isNear = [&](int depth, json::parse_event_t, json &) {
        tooDeep |= depth > deepest;
        return !tooDeep;
    };
    json value = json::parse(text, isNear, false);
    if (tooDeep || value.is_discarded())
        return std::nullopt;
    return value;
}

std::string jsonText(const json &object, std::string_view key, std::string_view otherwise)
{
    const auto found = object.is_object() ? object.find(key) : object.end();
    return found != object.end() && found->is_string() ? found->get<std::string>() : std::string(otherwise);
}

std::int64_t jsonInteger(const json &object, std::string_view key, std::int64_t otherwise)
{
    const auto found = object.is_object() ? object.find(key) : object.end();
    if (found == object.end())
        return otherwise;
    if (found->is_number_integer())
        return found->get<std::int64_t>();
    if (const auto *text = found->get_ptr<const json::string_t *>())
        readNumber(*text, otherwise);
    return otherwise;
}
