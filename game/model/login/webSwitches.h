#pragma once
#include "engine/base/Subscription.h"
#include "game/core/gNetAddress.h"
#include <functional>

// Asks the web side whether a feature is open to this player. It stays closed when no answer comes.
[[nodiscard]] Subscription askSwitch(gNetAddress::Switch, std::function<void(bool open)>);
