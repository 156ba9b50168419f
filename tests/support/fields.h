#pragma once
#include "proto/CommandMessage.h"
#include <functional>
#include <set>
#include <string>
#include <string_view>

// The fields in the body of a message, of whatever type it is. Each is known by the numbers that lead to it,
// such as "3.2"; in a list all entries' fields have the same name.
std::set<std::string> fieldsIn(std::string_view message);
// For people: "1: 5, 2: {1: 3}".
std::string written(std::string_view message);
// Called for each number and text; true when another one takes its place.
using IsMeant = std::function<bool(const std::string &field)>;
// In each list the entries may also move on by a place; the last one is gone then, and the first is there
// twice.
CommandMessage withChanged(CommandMessage, const IsMeant &, bool moves = false);
// Orders about what the message tells: each of its parts as it stands, each of its numbers alone where it
// stands, and each number in every field.
std::set<std::string> ordersAbout(std::string_view message);
