/*
 * Parses JSON under limits of length and depth, and reads single fields with a value to fall back
 * on. Damaged text gives nothing instead of an exception.
 */
#include "engine/files/Json.h"
#include "engine/base/readNumber.h"
#include <nlohmann/json.hpp>

using nlohmann::json;

namespace
{
// Told by the text: a parser that lets us look on searches a whole list after each object in it.
bool isTooDeep(std::string_view text)
{
    constexpr int deepest = 64;
    int depth = 0;
    bool quoted = false;
    // Brackets inside a quoted text don't count, and a backslash there skips the next character,
    // so that an escaped quote doesn't end the text. Counting stops at depth 65.
    for (std::size_t i = 0; i < text.size() && depth <= deepest; ++i)
        if (text[i] == '"')
            quoted = !quoted;
        else if (quoted)
            i += text[i] == '\\'; // with what it stands before
        else
            depth += (text[i] == '[' || text[i] == '{') - (text[i] == ']' || text[i] == '}');
    return depth > deepest;
}
}

std::optional<json> parseJson(std::string_view text, std::size_t most)
{
    if (text.size() > most || isTooDeep(text))
        return std::nullopt;
    // The false turns exceptions off; a damaged text then gives a discarded value.
    json value = json::parse(text, nullptr, false);
    return value.is_discarded() ? std::nullopt : std::optional(std::move(value));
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
    // A number with a fraction, such as 1.5, is neither whole nor a text, so it gives the other
    // value.
    if (const auto *text = found->get_ptr<const json::string_t *>())
        readNumber(*text, otherwise);
    return otherwise;
}
