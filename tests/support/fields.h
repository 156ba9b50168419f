#pragma once
#include <set>
#include <string>
#include <string_view>

// The fields in the body of a message, of whatever type it is. Each is known by the numbers that lead to it,
// such as "3.2"; in a list all entries' fields have the same name.
std::set<std::string> fieldsIn(std::string_view message);
// The message with other numbers and texts in these fields.
std::string withChanged(std::string_view message, const std::set<std::string> &fields);
// Orders about what the message tells: each of its parts as it stands, each of its numbers alone where it
// stands, and each number in every field.
std::set<std::string> ordersAbout(std::string_view message);
