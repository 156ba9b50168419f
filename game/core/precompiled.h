#pragma once
// What managers, rules and the local server nearly all use: every generated message begins with these.
#include "engine/precompiled.h"
#include <chrono>
#include <deque>
#include <ranges>
#include <set>
#include <span>
#include <variant>

#include <google/protobuf/arena.h>
#include <google/protobuf/arenastring.h>
#include <google/protobuf/extension_set.h>
#include <google/protobuf/generated_enum_util.h>
#include <google/protobuf/generated_message_util.h>
#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/message_lite.h>
#include <google/protobuf/metadata_lite.h>
#include <google/protobuf/repeated_field.h>
