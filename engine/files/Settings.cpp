/*
 * Keeps settings as texts by name. The constructor reads them from the file, and set() and take()
 * replace them later, so the last one given wins. integer() and flag() make sense of the text when
 * asked.
 */
#include "engine/files/Settings.h"
#include "engine/base/Log.h"
#include "engine/base/readNumber.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include <nlohmann/json.hpp>

Settings &settings()
{
    static Settings instance;
    return instance;
}

Settings::Settings()
{
    const auto bytes = readFile(files().writable("settings.json"));
    if (!bytes)
        return;
    const auto saved = parseJson(*bytes);
    if (!saved || !saved->is_object()) {
        logError("settings.json is damaged, the game starts without it");
        return;
    }
    // Other kinds are kept as their JSON text, 8080 as "8080", so they read like those from the
    // command line.
    for (const auto &[name, value] : saved->items())
        values.emplace(name, value.is_string() ? value.get<std::string>() : value.dump());
}

std::string Settings::text(std::string_view name, std::string_view otherwise) const
{
    const auto found = values.find(name);
    return std::string(found == values.end() ? otherwise : found->second);
}

std::int64_t Settings::integer(std::string_view name, std::int64_t otherwise) const
{
    readNumber(text(name), otherwise);
    return otherwise;
}

bool Settings::flag(std::string_view name, bool otherwise) const
{
    const std::string value = text(name);
    // An empty text counts as not set; other words, such as "yes", are false.
    return value.empty() ? otherwise : value == "true" || value == "1" || value == "on";
}

void Settings::set(std::string_view name, std::string_view value)
{
    values.insert_or_assign(std::string(name), std::string(value));
}

void Settings::take(int count, const char *const *arguments)
{
    // Argument 0 is the program itself.
    for (int i = 1; i < count; ++i) {
        const std::string_view argument = arguments[i];
        // The first "=" divides: "a=b=c" sets "a" to "b=c", while "=c" is passed over.
        if (const auto equals = argument.find('='); equals != std::string_view::npos && equals > 0)
            set(argument.substr(0, equals), argument.substr(equals + 1));
    }
}
