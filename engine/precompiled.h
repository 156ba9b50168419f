#pragma once
// What nearly every file uses; everything else is included where it is needed.
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/base/Subscription.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>
