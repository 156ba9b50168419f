#pragma once
// What nearly every feature of the local server uses.
#include "game/core/constants/ErrDefine.h"
#include "game/core/precompiled.h"
#include "localserver/Handlers.h"
