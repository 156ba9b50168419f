#pragma once
// What nearly every page uses.
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/tree/Node.h"
#include "engine/tree/Sprite.h"
#include "game/core/precompiled.h"
