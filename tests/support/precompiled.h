#pragma once
#include "game/ui/precompiled.h"
#include <gtest/gtest.h>
