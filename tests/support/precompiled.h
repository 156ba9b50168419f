#pragma once
#include "game/ui/precompiled.h"
#include "localserver/precompiled.h"
#include "support/GameWalk.h"
#include "support/printed.h"
#include <gtest/gtest.h>
