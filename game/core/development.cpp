/*
 * Answers false unless built with DEVELOPMENT, where the setting as_released can still make it
 * false.
 */
#include "game/core/development.h"
#include "engine/files/Settings.h"

bool isDevelopmentBuild()
{
#ifdef DEVELOPMENT
    return !settings().flag("as_released");
#else
    return false;
#endif
}
