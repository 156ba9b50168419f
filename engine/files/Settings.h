#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

// What is decided before the game starts, not by the player: the platform, hosts, keys. They come from a
// "settings.json" in the writable folder and from the command line, and the code names each one's default.
class Settings
{
public:
    Settings();

    std::string text(std::string_view name, std::string_view otherwise = "") const;
    std::int64_t integer(std::string_view name, std::int64_t otherwise = 0) const;
    bool flag(std::string_view name, bool otherwise = false) const;

    void set(std::string_view name, std::string_view value);
    // Takes every "name=value" of a command line.
    void take(int count, const char *const *arguments);

private:
    std::map<std::string, std::string, std::less<>> values;
};

Settings &settings();
