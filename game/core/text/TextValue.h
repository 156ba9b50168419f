#pragma once
#include <concepts>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// A value that a text shows. It is plain data: nothing in it is ever read as a slot.
class TextValue
{
public:
    TextValue() = default;
    TextValue(bool value) : value(value) {}
    TextValue(std::integral auto number) : value(static_cast<long long>(number)) {}
    TextValue(std::floating_point auto number) : value(static_cast<double>(number)) {}
    TextValue(const char *text) : value(std::string(text)) {}
    TextValue(std::string_view text) : value(std::string(text)) {}
    TextValue(std::string text) : value(std::move(text)) {}

    bool absent() const { return std::holds_alternative<std::monostate>(value); }
    std::string text() const;
    // The number, also when it was given as text; throws std::invalid_argument for anything else.
    double number() const;
    // As printf writes it: flags, width and precision between "%" and the conversion letter.
    std::string formatted(std::string_view flags, char conversion) const;

private:
    long long whole() const;

    std::variant<std::monostate, bool, long long, double, std::string> value;
};

// Fills the slot of its name; without a name, the next "%s" or "%d" of the text.
struct TextSlot {
    TextSlot(std::string_view name, TextValue value) : name(name), value(std::move(value)) {}
    template <class Value>
    requires std::convertible_to<Value, TextValue> TextSlot(Value value) : value(std::move(value)) {}

    std::string name;
    TextValue value;
};
using TextSlots = std::vector<TextSlot>;

// The text with its slots filled: %{name}, %<name>.d, %s and %d in their order; "%%" is a percent sign.
// Throws std::invalid_argument when a slot is malformed or a value for it is missing.
std::string fillText(std::string_view text, const TextSlots &slots);
