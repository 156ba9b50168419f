#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

// What the game remembers between runs: settings and earlier choices, by key. They lie in one file of the
// writable folder; a damaged one counts as empty.
class Preferences
{
public:
    using Value = std::variant<std::string, std::int64_t, double, bool>;

    Preferences();
    ~Preferences();

    // The saved value, or the other one when there is none of this kind.
    std::string text(std::string_view key, std::string_view otherwise = "") const;
    std::int64_t integer(std::string_view key, std::int64_t otherwise = 0) const;
    double number(std::string_view key, double otherwise = 0) const;
    bool flag(std::string_view key, bool otherwise = false) const;
    bool has(std::string_view key) const { return values.contains(key); }

    void set(std::string_view key, Value value);
    void remove(std::string_view key);

    // On the disk when it returns. What was not flushed is written when the game ends.
    bool flush();
    // Forgets what is in memory and reads the file again.
    void reload();

private:
    std::map<std::string, Value, std::less<>> values;
    bool dirty = false;
};

Preferences &preferences();
